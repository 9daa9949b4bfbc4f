/*
 * Creates buffs from their rows, applies them to an entity and takes the ended ones back to the
 * pool. A buff goes into AllBuffSet for lookup and into the actuator, which runs its time.
 * Beginning adds the row's values to the target and ending subtracts the same values, so the two
 * have to stay paired. Ended buffs leave both collections together in RefundEndedBuffs.
 */
#include "battle/entity/components/buff_comp.h"

#include "battle/avatar/entity_avatar.h"
#include "battle/effects/std_eft_inst_depot.h"
#include "data/rows/skill_data.h"

namespace DiroDA {

void BuffDatum::ConferBuffData(const BuffData& data) {
    Data = &data;
    ConferDurationTime(data.LifeInSecond());
}

void BuffDatum::OnDurationEftBegin() {
    ApplyValues(1);
    TryPlayVfxEft();
}

void BuffDatum::OnDurationEftEnd() {
    ApplyValues(-1);
    StopVfxEft();
}

void BuffDatum::Dispose() {
    Data = nullptr;
    BuffEftTgtInst = nullptr;
    BuffCasterPropertySnapShot = {};
}

// The sign is 1 at the start and -1 at the end, so a value of 50 is added and later taken off
// again. Both passes read the same row, so Data and the target have to stay set until the buff has
// ended.
void BuffDatum::ApplyValues(int sign) const {
    if (!BuffEftTgtInst)
        return;
    for (const auto& [idx, value] : Require(Data).QueryPropertyEft())
        BuffEftTgtInst->ModValue(idx, sign * int64_t{value});
}

void BuffDatum::TryPlayVfxEft() {
    const EntityAvatarPtr avatar = BuffEftTgtInst ? BuffEftTgtInst->EntityAvatar() : nullptr;
    if (!avatar || !Data->EnableShowVfx() || !StdEftInstDepot::StdEftIsExist(Data->ShowEftName))
        return;
    // The effect is placed where the avatar stands at this moment. The id is kept, because it is
    // the only way to end the effect with the buff.
    VfxInstId = StdEftInstDepot::ReqPlayStdEftOnce(avatar->EntityCamp(), Data->ShowEftName, avatar->RootPosition(),
                                                   StdEftInstDepot::NoRotation, 1, StdEftAliveTimeDftVal);
}

void BuffDatum::StopVfxEft() {
    // The id is zeroed as it is handed over, so a second stop does nothing and a reused buff
    // starts without an effect.
    if (VfxInstId != 0)
        StdEftInstDepot::ReqDisposeStdEft(std::exchange(VfxInstId, 0));
}

std::vector<BuffPtr> BuffDatumCreator::CreateBuffDatumSet(const EntityDatumWidget* buffCaster,
                                                          const std::vector<int>& buffTemplateSet) {
    if (buffTemplateSet.empty()) {
        Log::Error("[Create BuffSet Exception][Buff Template Set IS EMPTY]");
        return {};
    }
    if (!buffCaster) {
        // Short sets repeat their last id in the log instead of reading past the end: for 7 and 9
        // it shows 7-9-9. The empty set has been ruled out above, so size minus 1 cannot wrap
        // round.
        const auto id = [&](size_t index) { return buffTemplateSet[std::min(index, buffTemplateSet.size() - 1)]; };
        Log::Error("[Create BuffSet Exception][Buff Caster IS EMPTY][SetLength: {0} ][{1}-{2}-{3}]",
                   buffTemplateSet.size(), id(0), id(1), id(2));
        return {};
    }
    std::vector<BuffPtr> buffs;
    // A refused template is skipped and the others are still made, so the result can be shorter
    // than the set. A template listed twice gives two buffs.
    for (const int buffTemplate : buffTemplateSet)
        if (BuffPtr buff = CreateBuffDatum(buffCaster, buffTemplate))
            buffs.push_back(std::move(buff));
    return buffs;
}

BuffPtr BuffDatumCreator::CreateBuffDatum(const EntityDatumWidget* buffCaster, int buffTemplate) {
    const auto refuse = [&](const char* reason) {
        Log::Error("[Create Buff Exception][{0}][BuffId: {1} ]", reason, buffTemplate);
        return nullptr;
    };
    if (buffTemplate < 1)
        return refuse("Buff Template NOT LEGAL");
    const BuffData* data = BuffData::GetData(buffTemplate);
    if (!data)
        return refuse("Buff Data NOT EXIST");
    if (!VerifyBuffData(*data))
        return nullptr;
    if (!buffCaster)
        return refuse("Buff Caster IS NULL");
    return CreateBuffDatum(*data, *buffCaster);
}

BuffPtr BuffDatumCreator::CreateBuffDatum(const BuffData& buffData, const EntityDatumWidget& buffCaster) {
    BuffPtr buff = Pooled<BuffDatum>::AcquireInst();
    // Comes before the conferring calls, because a pooled instance may have served as another
    // buff.
    buff->Recovery();
    buff->ConferToken(BuffDatumEftActuator::GenToken());
    buff->ConferBuffData(buffData);
    buff->BuffCasterInstId = buffCaster.ID();
    // A copy taken now, so later changes to the caster do not alter what GetValue returns.
    buff->BuffCasterPropertySnapShot = buffCaster.SnapShotProperty();
    return buff;
}

// A row without property values is refused even if it has an effect to show.
bool BuffDatumCreator::VerifyBuffData(const BuffData& buffData) {
    if (!buffData.QueryPropertyEft().empty())
        return true;
    Log::Error("[Create Buff Exception][Buff Property Eft IS EMPTY][BuffId: {0} ][ {1} ]", buffData.Key, buffData.Name);
    return false;
}

void BuffDatumCreator::Refund(BuffPtr buffInst) {
    Pooled<BuffDatum>::RefundInst(std::move(buffInst));
}

void EntityBuffComp::ReqExportBuffToEntry(const EntityDatumWidget* buffCaster,
                                          const std::vector<int>& buffTemplateSet) {
    // A missing caster or an empty set is passed over silently here, before the creator would log
    // it as an error.
    if (!buffCaster || buffTemplateSet.empty())
        return;
    for (const BuffPtr& buff : BuffDatumCreator::CreateBuffDatumSet(buffCaster, buffTemplateSet))
        DepositBuffInst(buff);
}

void EntityBuffComp::DepositBuffInst(const BuffPtr& buffInst) {
    if (!buffInst)
        return;
    // The target has to be set before the deposit, since the buff begins there and a buff without
    // a target applies no values and shows no effect.
    buffInst->BuffEftTgtInst = EntityDatum;
    AllBuffSet[buffInst->InstId()] = buffInst;
    buffEftActuator_.ReqDepositDurationEftInst(buffInst, true);
}

void EntityBuffComp::TickBuffComp(float delta) {
    if (AllBuffSet.empty())
        return;
    buffEftActuator_.TickDurationEftStep(delta);
    // Collecting right after the step keeps ended buffs from staying in AllBuffSet until the next
    // tick.
    RefundEndedBuffs();
}

void EntityBuffComp::EndAllBuff() {
    buffEftActuator_.NotifyAllDurationEftInvokeTerminateFunc();
    RefundEndedBuffs();
}

void EntityBuffComp::Dispose() {
    // Ending comes first, while the actuator still holds the buffs; emptied earlier, it would have
    // none left to end or refund.
    EndAllBuff();
    buffEftActuator_.EraseDepot();
    EntityCompBasal::Dispose();
}

void EntityBuffComp::RefundEndedBuffs() {
    std::vector<BuffPtr> ended;
    buffEftActuator_.RemoveDurationEftSetAtImpEndStageFromDepot(&ended);
    for (const BuffPtr& buff : ended) {
        // The id is read before the refund, after which the instance may be given to another buff.
        AllBuffSet.erase(buff->InstId());
        BuffDatumCreator::Refund(buff);
    }
}

} // namespace DiroDA
