// What an avatar shows besides its figure: its entrance, its death, hit numbers, a skill's flash and its head bar.
#include "battle/avatar/entity_avatar.h"
#include "battle/effects/std_eft_inst_depot.h"
#include "battle/hud/damage_text_ui_widget.h"
#include "battle/hud/head_bars.h"
#include "data/rows/character_data.h"
#include "data/tables/db_basal_func.h"
#include "engine/core/text.h"

namespace DiroDA {
namespace {

constexpr Seconds DeathAnimationTime{1};

} // namespace

// Places the avatar first, because the effect is played at RootPosition(). enterBattleShowIsEnd_
// stays false until EndEnterBattleShow runs, either at once or from the timer, and the figure is
// hidden only while that timer is pending.
void EntityAvatarWidgetBasal::ReqEntryStartEnterBattleShow(Vec3 enterBattlePos) {
    const CharacterAvatarData& config = Require(AvatarWidgetConfig);
    enterBattleShowIsEnd_ = false;
    SetEntityPosition(enterBattlePos);
    // The flag is tested first, so an avatar that has its entrance switched off logs no error for
    // a blank effect tag.
    const bool plays = config.EnableShowEnterEft == 1 && TryPlayShowEft("Enter Battle Show Exception", config.EnterEft,
                                                                        DbBasalFunc::MsToSec(config.EnterEftTime));
    if (!plays || config.EnterEftDelayTime <= 0) {
        EndEnterBattleShow();
        return;
    }
    const Seconds delay(DbBasalFunc::MsToSec(config.EnterEftDelayTime));
    enterBattleShowTimerToken_ = AddEntityTimeEvent([this] { EndEnterBattleShow(); }, delay);
    HideAvatarWdt();
}

// Reached directly or from the timer. The token is reset because the timer behind it is spent, so
// EraseShowTimer has nothing old to cancel.
void EntityAvatarWidgetBasal::EndEnterBattleShow() {
    enterBattleShowTimerToken_ = InvalidTimerToken;
    enterBattleShowIsEnd_ = true;
    ShowAvatarWdt();
    PlayThenIdle(Animation::SAAT_SkillNormal);
}

// Death has two stages that use deathShowTimerToken_ in turn: one second of animation, then the
// effect started by StartDeathEft. deathShowIsEnd_ turns true only after the second.
void EntityAvatarWidgetBasal::ReqEntryStartDeadShow() {
    deathShowIsEnd_ = false;
    SetAnimation(Animation::SAAT_Dead, 1, false);
    deathShowTimerToken_ = AddEntityTimeEvent([this] { StartDeathEft(); }, DeathAnimationTime);
}

void EntityAvatarWidgetBasal::StartDeathEft() {
    const CharacterAvatarData& config = Require(AvatarWidgetConfig);
    deathShowTimerToken_ = InvalidTimerToken;
    HideAvatarWdt();
    const Seconds lifeTime(DbBasalFunc::MsToSec(config.DeathEftLifeTime));
    const bool plays =
        config.EnableShowDeathEft == 1 && TryPlayShowEft("Death Show Exception", config.DeathEft, lifeTime.value);
    // A timer without length would never fire, and the battle would wait for it.
    if (plays && lifeTime.value > 0)
        deathShowTimerToken_ = AddEntityTimeEvent([this] { deathShowIsEnd_ = true; }, lifeTime);
    else
        deathShowIsEnd_ = true;
}

// Reads AvatarWidgetConfig unchecked, so callers must have required it before. A false result
// means that nothing was played, and both callers then end their show without waiting.
bool EntityAvatarWidgetBasal::TryPlayShowEft(const char* errorTitle, const std::string& eftTag, float aliveTime) const {
    const int avatarId = AvatarWidgetConfig->Key;
    if (engine::IsBlank(eftTag)) {
        Log::Error("[{0}][StdTag NOT LEGAL][AvatarId: {1} ][ {2} ]", errorTitle, avatarId, RootName());
        return false;
    }
    if (!StdEftInstDepot::StdEftIsExist(eftTag)) {
        Log::Error("[{0}][StdEft NOT EXIST][EftTag: {1} ][AvatarId: {2} ][ {3} ]", errorTitle, eftTag, avatarId,
                   RootName());
        return false;
    }
    StdEftInstDepot::ReqPlayStdEftOnce(EntityCamp(), eftTag, RootPosition(), StdEftInstDepot::NoRotation, 1, aliveTime);
    return true;
}

// Drops pending shows without finishing them: the end flags keep their values, and a figure that
// was hidden for its entrance is not shown again. Each token is reset as it is handed over, so a
// second call passes InvalidTimerToken.
void EntityAvatarWidgetBasal::EraseShowTimer() {
    EraseTgtTimerEvent(std::exchange(enterBattleShowTimerToken_, InvalidTimerToken));
    EraseTgtTimerEvent(std::exchange(deathShowTimerToken_, InvalidTimerToken));
}

void EntityAvatarWidgetBasal::ReqShowExportTextEft(int exportVal, CombatExportType exportType) const {
    const Vec3 position = QuerySpecBoneWorldPos(EntitySpecBoneToken::Top);
    // Every type other than Damage is drawn as a cure with a plus sign, so 25 becomes "+25".
    if (exportType == CombatExportType::Damage)
        DamageTextUiWidget::ShowDamageText(ToText(exportVal), position);
    else
        DamageTextUiWidget::ShowCureText(Format("+{0}", exportVal), position);
}

void EntityAvatarWidgetBasal::ReqShowAtkCmdSkillEft() const {
    StdEftInstDepot::ReqPlayStdEftOnce(EntityCamp(), EntityAvatarConstValue::EntryAtkSkillFireEftTag,
                                       QuerySpecBoneWorldPos(EntitySpecBoneToken::Aim), StdEftInstDepot::NoRotation, 1,
                                       EntityAvatarConstValue::EntryAtkSkillFireEftShowLength);
}

void EntityAvatarWidgetBasal::ShowEntryName() const {
    if (EquipEntityHeadBar)
        EquipEntityHeadBar->ShowEntryName();
}

void EntityAvatarWidgetBasal::HideEntryName() const {
    if (EquipEntityHeadBar)
        EquipEntityHeadBar->HideEntryName();
}

void EntityAvatarWidgetBasal::RefundHeadBar() {
    // The member is emptied in the same step, so later calls to ShowEntryName and HideEntryName do
    // nothing instead of touching a bar that was given back.
    BattleEntityHeadBarWidget::RefundEntityHeadBarProxy(std::exchange(EquipEntityHeadBar, nullptr));
}

} // namespace DiroDA
