// One pet in a list: its portrait in the frame of its rank, its stars, its level and four state marks. T is what a tap
// reports. The template is the piece `pet_cell`.
#pragma once

#include "widgets/cell_handle.h"

namespace DiroDA {

template <class T>
class WidgetCtl_PetSample_Handle
    : public UiCellHandle<WidgetCtl_PetSample_Handle<T>, T, GeneralUiEventTag::pet_select> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "WidgetCtl_PetSample";

    void SetPet(int rank, int star, int lv, SpritePtr icon) {
        SetRank(rank);
        SetStar(star);
        SetLv(lv);
        SetIcon(std::move(icon));
    }
    void SetPet(int rank, int star, int lv, SpritePtr icon, T arg) {
        SetPet(rank, star, lv, std::move(icon));
        this->ConferClickArg(std::move(arg));
    }

    // From 1 to 3; any other rank has no frame.
    void SetRank(int rank) { rankFrames_.ShowOnly(rank - 1); }
    void SetStar(int star) { stars_.ShowFirst(star); }
    void SetLv(int lv) { WidgetCtl_Txt_PetLevel.SetText(GenNumberText(lv)); }
    // Without a sprite the old one stays.
    void SetIcon(SpritePtr icon) { WidgetCtl_FriendIcon.SetSprite(std::move(icon)); }
    void SetInUse(bool inUse) { WidgetCtl_InUseBG.SetActive(inUse); }
    void SetLock(bool isLock) { WidgetCtl_LockState.SetActive(isLock); }
    void SetSlt(bool isSlt) { WidgetCtl_PetSelected.SetActive(isSlt); }
    void SetRedDot(bool show) { WidgetCtl_RedDot.SetActive(show); }

private:
    UI_NODE(WidgetCtl_FriendIcon, Image);
    UI_NODE(WidgetCtl_InUseBG);
    UI_NODE(WidgetCtl_LockState);
    UI_NODE(WidgetCtl_PetSelected);
    UI_NODE(WidgetCtl_RedDot);
    UI_NODE(WidgetCtl_Txt_PetLevel, UiTextKey);
    UI_NODE_ROW(rankFrames_, "WidgetCtl_FriendRank{0}", 1, 3);
    UI_NODE_ROW(stars_, "WidgetCtl_IconStar{0}", 1, 6);
};

} // namespace DiroDA
