// One slot of a team: the pet's avatar, level and three values, and the equipment that it wears. Each of its three tap
// areas has a receiver of its own, which is given the field's argument. The template is the piece `team_field`.
#pragma once

#include "battle/entity/entity_const.h"
#include "framework/foundation/helpers/engine_extend.h"
#include "widgets/team/equipment_sample_handle.h"

namespace DiroDA {

// The three tap areas share one argument, which goes to the receiver of the area that was tapped.
// The equipment is a nested cell with a handle of its own, made in Init and disposed of together
// with the field. The equipment setters go through that handle and do nothing while there is none.
template <class T>
class OCX_TeamField_Handle : public UiControlHandle<OCX_TeamField_Handle<T>> {
public:
    using Receiver = std::function<void(T)>;

    static constexpr const char* UiOcxCtlFetchToken = "OCX_TeamField";

    // The three receivers have the same type, so the compiler does not notice a swap: first the
    // team area, then the button for adding equipment, then the equipment itself.
    static std::shared_ptr<OCX_TeamField_Handle> Create(Ref<SceneObject> goInst, T arg, Receiver teamSltOnClickAction,
                                                        Receiver addEquipOnClickAction,
                                                        Receiver equipItemOnClickAction) {
        return OCX_TeamField_Handle::CreateWith(goInst, [&](OCX_TeamField_Handle& field) {
            field.ConferClickArg(std::move(arg));
            field.ConferTeamSltBtnOnClickAction(std::move(teamSltOnClickAction));
            field.ConferAddEquipBtnOnClickAction(std::move(addEquipOnClickAction));
            field.ConferEquipItemBtnOnClickAction(std::move(equipItemOnClickAction));
        });
    }

    // Changes what all three areas report from the next tap on, the equipment included, although
    // its cell was given a copy of the old argument in Init.
    void ConferClickArg(T arg) { CtlOnClickArg = std::move(arg); }
    void ConferTeamSltBtnOnClickAction(Receiver action) { TeamSltBtnOnClickReceiver = std::move(action); }
    void ConferAddEquipBtnOnClickAction(Receiver action) { AddEquipBtnOnClickReceiver = std::move(action); }
    void ConferEquipItemBtnOnClickAction(Receiver action) { EquipItemBtnOnClickReceiver = std::move(action); }

    void SetPetLv(int lv) { WidgetCtl_Txt_PetLevel.SetText("Lv" + GenNumberText(lv)); }
    void SetPetInfo(int64_t hp, int64_t atk, int64_t crit) {
        WidgetCtl_HpPoint.SetText(GenNumberText(hp));
        WidgetCtl_AtkPoint.SetText(GenNumberText(atk));
        WidgetCtl_CritDmgPoint.SetText(GenNumberText(crit));
    }
    // The flip is a rotation of the avatar's transform, set after the avatar is shown. If
    // ShowUiAvatar returns none, there is nothing to turn.
    void SetUiAvatar(int uiAvatarId, float scale, bool flipX) {
        if (const Ref<Transform> avatar = WidgetCtl_SkeletalSetPoint.ShowUiAvatar(uiAvatarId, scale))
            avatar->SetLocalEulerAngles(EntityConstValue::AcquireXEuler(flipX));
    }
    // Destroys everything below the set point, so no other node should be kept there.
    void EraseUiAvatar() {
        if (const Ref<SceneObject> setPoint = WidgetCtl_SkeletalSetPoint_Go())
            EngineExtend::DestroyAllChild(setPoint);
    }
    void SetSlt(bool isSlt) { WidgetCtl_ShelfSelected.SetActive(isSlt); }

    // The shard bar is switched off and the stars on with every call, also when hiding. Code that
    // wants them otherwise has to set them after this.
    void ShowEquipItem(bool isShow) {
        if (!EquipHandle)
            return;
        EquipHandle->SetRootActive(isShow);
        EquipHandle->ShowAmountView(false);
        EquipHandle->ShowBreak(true);
    }
    // Fills the cell without showing it; that takes ShowEquipItem. The overload without an
    // argument is used, so the cell's own click argument stays as it was.
    void SetEquipItem(int rank, int lv, SpritePtr icon) {
        if (EquipHandle)
            EquipHandle->SetEquip(rank, lv, std::move(icon));
    }
    void SetEquipBreakLv(int lv) {
        if (EquipHandle)
            EquipHandle->SetBreakLv(lv);
    }

private:
    using EquipCell = OCX_EquipmentSample_Handle<T>;

    UI_NODE(WidgetCtl_AtkPoint, UiTextKey);
    UI_NODE(WidgetCtl_BTNAddEquip, Button);
    UI_NODE(WidgetCtl_CritDmgPoint, UiTextKey);
    UI_NODE(WidgetCtl_EquipmentSample, Button);
    UI_NODE(WidgetCtl_HpPoint, UiTextKey);
    UI_NODE(WidgetCtl_ShelfSelected);
    UI_NODE(WidgetCtl_SkeletalSetPoint);
    UI_NODE(WidgetCtl_TeamSelectClickArea, Button);
    UI_NODE(WidgetCtl_Txt_PetLevel, UiTextKey);

    void Init() override {
        // The callback ignores the value that the cell passes and reports CtlOnClickArg, which may
        // have changed since the cell was made.
        EquipHandle = EquipCell::Create(WidgetCtl_EquipmentSample_Go(), CtlOnClickArg,
                                        this->Weakly([this](T) { Report(EquipItemBtnOnClickReceiver); }));
        // The receiver is read when the tap comes, not here, so one that is conferred after Init
        // is used as well.
        WidgetCtl_TeamSelectClickArea.OnClick([this] { Report(TeamSltBtnOnClickReceiver); });
        WidgetCtl_BTNAddEquip.OnClick([this] { Report(AddEquipBtnOnClickReceiver); });
    }
    void OnDispose() override { EquipCell::Dispose(EquipHandle); }

    // Takes a copy, since a receiver may replace itself.
    void Report(Receiver receiver) const {
        if (receiver)
            receiver(CtlOnClickArg);
    }

    // Value-initialised, so T needs a default constructor; with int, a field that was given no
    // argument reports 0.
    T CtlOnClickArg{};
    Receiver TeamSltBtnOnClickReceiver;
    Receiver AddEquipBtnOnClickReceiver;
    Receiver EquipItemBtnOnClickReceiver;
    // Null until Init has run, which is why the equipment setters test it.
    typename EquipCell::Ptr EquipHandle;
};

} // namespace DiroDA
