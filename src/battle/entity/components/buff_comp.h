// A buff adds its row's values to an entity's properties for a while, and may show an effect meanwhile. There is no
// stacking rule: every application runs on a timer of its own.
#pragma once

#include "battle/entity/components/property_comp.h"
#include "framework/core/duration_effect_depot.h"

namespace DiroDA {

struct BuffData;

class BuffDatum : public FloatDurationEftInstBasal {
public:
    // The effect is ended with the buff; this only has to be longer.
    static constexpr float StdEftAliveTimeDftVal = 99.0f;

    int InstId() const { return Token(); }
    float BuffTimeRemain() const { return DurationStepRemain(); }
    // The caster's value when the buff was made.
    int64_t GetValue(EntityPropertyIdx idx) const { return ReadProperty(BuffCasterPropertySnapShot, idx); }
    bool EftOnImp() const { return EftImpImpStage() == DurationEftImpStageTag::EftOnImp; }
    bool EftIsEnd() const { return EftImpImpStage() == DurationEftImpStageTag::EftImpEnd; }

    void ConferBuffData(const BuffData& data);
    void ReqStopBuff() { ReqTerminateEft(); }
    void OnDurationEftBegin() override;
    void OnDurationEftEnd() override;
    void Dispose();

    const BuffData* Data = nullptr;
    EntityDatumWidget* BuffEftTgtInst = nullptr;
    int BuffCasterInstId = 0;
    PropertySnapShot BuffCasterPropertySnapShot{};
    int VfxInstId = 0;

private:
    void ApplyValues(int sign) const;
    void TryPlayVfxEft();
    void StopVfxEft();
};

using BuffPtr = std::shared_ptr<BuffDatum>;
using BuffDatumEftActuator = FloatStepDurationEftInstDepotWidget<BuffDatum>;

// What is refused is logged and left out.
struct BuffDatumCreator {
    static std::vector<BuffPtr> CreateBuffDatumSet(const EntityDatumWidget* buffCaster,
                                                   const std::vector<int>& buffTemplateSet);
    static BuffPtr CreateBuffDatum(const EntityDatumWidget* buffCaster, int buffTemplate);
    static BuffPtr CreateBuffDatum(const BuffData& buffData, const EntityDatumWidget& buffCaster);
    static bool VerifyBuffData(const BuffData& buffData);
    static void Refund(BuffPtr buffInst);
};

class EntityBuffComp : public EntityCompBasal {
public:
    void ReqExportBuffToEntry(const EntityDatumWidget* buffCaster, const std::vector<int>& buffTemplateSet);
    // Begins it at once.
    void DepositBuffInst(const BuffPtr& buffInst);
    void TickBuffComp(float delta);
    void EndAllBuff();
    void Dispose() override;

    OrderedMap<int, BuffPtr> AllBuffSet;

private:
    void RefundEndedBuffs();

    BuffDatumEftActuator buffEftActuator_;
};

} // namespace DiroDA
