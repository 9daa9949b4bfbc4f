// The small cell that shows one item, pet or piece of equipment: an icon in the frame of its rank, and an amount. T is
// what a tap reports, either an int or an item id with its amount. The template is the piece `item_cell`.
#pragma once

#include "data/rows/economy/currency_data.h"
#include "widgets/cell_handle.h"

namespace DiroDA {

using ItemIdAndAmount = std::pair<int, int>;

template <class T>
class OCX_ItemSample_Handle : public UiCellHandle<OCX_ItemSample_Handle<T>, T, GeneralUiEventTag::item_select> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "OCX_ItemSample";

    // These also show the cell. A number is shortened, and a text is shown as it is.
    void SetItem(int rank, int amount, SpritePtr icon);
    void SetItem(int rank, std::string amount, SpritePtr icon);
    void SetItem(int rank, int amount, SpritePtr icon, T itemTag);

    void SetAmount(int amount);
    void SetAmount(std::string amount);
    // From 1 to 7; any other rank has no frame. The high ones also show the effect.
    void SetRank(int rank);
    // Without a sprite the old one stays.
    void SetIcon(SpritePtr icon);
    void SetShowedItemType(ShowedItemType itemType);
    void PlayEffect(int /*rank*/) { WidgetCtl_CachaShow_FX_3.SetActive(true); }
    void SetSlimbingIndex(int idx);

private:
    UI_NODE(WidgetCtl_Amount, UiTextKey);
    UI_NODE(WidgetCtl_CachaShow_FX_3);
    UI_NODE(WidgetCtl_ItemIcon, Image);
    UI_NODE(WidgetCtl_PetIcon, Image);
    UI_NODE(WidgetCtl_WeaponIcon, Image);
    UI_NODE_ROW(rankFrames_, "WidgetCtl_ItemBGRank{0}", 1, 7);
};

extern template class OCX_ItemSample_Handle<int>;
extern template class OCX_ItemSample_Handle<ItemIdAndAmount>;

} // namespace DiroDA
