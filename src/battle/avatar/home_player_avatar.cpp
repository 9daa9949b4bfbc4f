/*
 * Puts the player's avatar on the hero's dock at home and eases it from its home pose into its
 * battle pose. The figure is found by going from the player's skin id to the skin row and on to
 * the avatar row. From then on AvatarHomePose drives its own node through settled_ alone: OnEnable
 * picks the start value, OnFrame raises it and Apply turns it into scale and offset.
 */
#include "battle/avatar/home_player_avatar.h"

#include "battle/avatar/avatar_go_depot.h"
#include "battle/field/battle_field.h"
#include "data/rows/character_data.h"
#include "data/rows/hero_data.h"
#include "engine/core/text.h"
#include "player/data/local_player_property_data_widget.h"

namespace DiroDA {

// Any failed lookup logs its reason and leaves the field as it was. The object is activated last,
// when it is already docked, placed and scaled.
void HomePlayerAvatarAssistant::ReqShowPlayerAvatarAtHome() {
    const int skinId = LocalPlayerPropertyDataWidget::RequireProperty().PlayerCombatData.Value->SkinId;
    const auto report = [skinId](const char* reason, const std::string& fields = {}) {
        Log::Error("[Get Player Skin Data Exception][{0}][SkinId: {1} ]{2}", reason, skinId, fields);
    };
    const Skindata* skin = Skindata::GetData(skinId);
    if (!skin)
        return report("Skin Data NOT EXIST");
    if (skin->AvatarId <= 0)
        return report("Avatar Id NOT LEGAL");
    const std::string avatarField = Format("[AvatarId: {0} ]", skin->AvatarId);
    const CharacterAvatarData* avatar = CharacterAvatarData::GetData(skin->AvatarId);
    if (!avatar)
        return report("Avatar Data NOT EXIST", avatarField);
    if (engine::IsBlank(avatar->SkeletalTemplate))
        return report("Avatar Asset Tag NOT LEGAL", avatarField);
    const auto object = EntryAvatarGoDepot::AcquireAllyAvatarGo(avatar->SkeletalTemplate, EntryDockPosTag::ePlayer);
    if (!object)
        return report("Acquire Avatar Go Inst Failed",
                      avatarField + Format("[AvatarTag: {0} ]", avatar->SkeletalTemplate));

    Transform& root = object->GetTransform();
    BattleFieldDockWidget::ReqDockToHomePlayerShow(root);
    root.SetPosition(BattleFieldEntryPositionWidget::ObtainEntryDockPosition(EntryDockPosTag::ePlayer));
    root.SetLocalScale(Vec3(avatar->QueryScale()));
    object->SetActive(true);
}

void AvatarHomePose::Describe(FieldList& fields) {
    AvatarGoInstCompWidgetBasal::Describe(fields);
    fields("homeScale", homeScale_)("homeOffset", homeOffset_)("settleTime", settleTime_);
}

void AvatarHomePose::OnEnable() {
    // An avatar that already belongs to an entity starts in the ranks, without the settling
    // motion.
    settled_ = EquipToEntryInst() ? 1 : 0;
    Apply();
}

void AvatarHomePose::OnFrame() {
    if (settled_ >= 1 || !EquipToEntryInst())
        return;
    // With a settleTime_ of 0.5, a frame of 0.1 s adds 0.2. The value never falls here, so only
    // the next OnEnable brings the home pose back.
    settled_ = engine::Clamp01(settled_ + Time::Delta() / settleTime_);
    Apply();
}

void AvatarHomePose::Apply() const {
    // For settled_ 0.25 smoothstep gives 0.156, so atHome is 0.844 and a homeScale_ of 2 yields a
    // scale of 1.844.
    const float atHome = 1 - glm::smoothstep(0.0f, 1.0f, settled_);
    GetTransform().SetLocalScale(Vec3(glm::mix(1.0f, homeScale_, atHome)));
    GetTransform().SetLocalPosition(Vec3(homeOffset_ * atHome, 0));
}

} // namespace DiroDA
