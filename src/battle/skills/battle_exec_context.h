// Runs one piece of authored battle logic on behalf of a host entity. The logic is a pooled object with state graphs;
// the context sends them events, sets their variables and remembers the effects that they made.
//
// A graph can stop its own context, which then goes back to its pool, and may even be in use again, before the call
// that led there returns. Code that calls into a graph or a formula asks `IsStill` before it goes on.
#pragma once

#include "battle/effects/std_eft_inst_proxy.h"
#include "battle/entity/entity_fwd.h"
#include "battle/skills/battle_exec_context_const.h"
#include "battle/skills/context_logic_go_proxy.h"
#include "battle/skills/effect_request.h"
#include "framework/kit/graph_aux.h"

namespace DiroDA {

class BattleExecContextBasal {
public:
    int InstId = BattleExecContextConst::InvalidContextInstId;
    // Set from the launch to the stop. Graphs may act on the battle only meanwhile.
    bool LogicIsImplementingSignal = false;
    bool ContextStopImpSignal = false;

    virtual ~BattleExecContextBasal() = default;
    int ID() const { return InstId; }

    virtual void BootUpOpContext() { ContextStopImpSignal = false; }
    virtual void ShutOffOpContext() { TryDisposeAllocateVfxInstOnExit(); }
    virtual void ContextInstruction_StartImp() = 0;
    virtual void ContextInstruction_StopImp() { ContextStopImpSignal = true; }

    // The host stops its contexts before it goes.
    void AssignHostEntityToContext(EntityActuatorWidgetBasal* actuator) { HostEntityActuatorInst = actuator; }
    void RelieveHostEntityFromContext() { HostEntityActuatorInst = nullptr; }
    EntityActuatorWidgetBasal* EntityActuator() const { return HostEntityActuatorInst; }
    // Without a host: 0, Unkown and null. The datum throws.
    int HostEntityId() const;
    Faction HostCamp() const;
    EntityAvatarPtr HostEntityAvatar() const;
    EntityDatumWidget& HostEntityDatum() const;

    // Logs a line when the answer is no.
    bool VerifyLogicIsImplementing() const;

    void SendBootUpMsgToContextLogic();
    // From here on the graphs may act.
    void SendLaunchMsgToContextLogic();
    // To all graphs but `caller`, or to the graph at an index.
    void SendLogicFsmEvent(std::string_view eventName, Ref<engine::Graph> caller = {});
    void SendLogicFsmEvent(int index, std::string_view eventName) {
        GraphAux::SendEvent(QueryLogicFsm(index), eventName);
    }
    template <class T>
    void SetLogicFsmParameter(std::string_view name, const T& value, Ref<engine::Graph> caller = {}) {
        for (int index = 0; index < LogicFsmCount(); ++index)
            if (QueryLogicFsm(index) != caller)
                SetLogicFsmParameter(index, name, value);
    }
    template <class T>
    void SetLogicFsmParameter(int index, std::string_view name, const T& value) {
        GraphAux::SetFsmParamter(QueryLogicFsm(index), name, value);
    }
    // None for a bad index.
    Ref<engine::Graph> QueryLogicFsm(int index) const;

    // Both give the effect's instance id, or 0.
    int PlayStdEffectAtPosition(EffectRequest request, Vec3 location);
    int PlayStdEffectAtPositionAlsoLookAt(EffectRequest request, Vec3 location, Vec3 lookAt);
    // Only for the effects that this context made.
    void ReqDisposeVfxInst(int vfxInstId);
    bool VerifyVfxInstOccupantIsSelf(int vfxInstId) const;
    Ref<VfxGoInstProxyBasal> ObtainDoInst(int doInstId) const;
    template <class T>
    Ref<T> ObtainEftInst(int eftInstId) const {
        return ObtainDoInst(eftInstId).As<T>();
    }
    // Moves a point by up to half a unit in z.
    static Vec3 RanAdjustZBias(Vec3 srcPos);

    void ShowContextErrorMsg(std::string_view title, std::string_view detail = {}) const;
    std::string ContextDebugText() const;

protected:
    virtual const char* ContextType() const = 0;
    virtual void ShowLogicIsNotImplementingMsg() const = 0;
    virtual void ConferDoOccupantInfo(VfxGoInstProxyBasal& vfxInst) = 0;

    // Whether this is still the unstopped context that had that id.
    bool IsStill(int instId) const { return InstId == instId && !ContextStopImpSignal; }

    // The host's component of that kind. With `tryGenComp` a host that has none gets one.
    template <class T>
    static Ref<T> AcquireComp(Ref<SceneObject> host, bool tryGenComp) {
        if (!host)
            return {};
        return tryGenComp ? host->GetOrAddComponent<T>() : host->GetComponent<T>();
    }

    void AssignLogicGoProxy(Ref<BattleContextLogicGoProxyBasal> logicProxy);
    // Gives the logic object's root.
    Ref<SceneObject> RelieveLogicGoProxy();
    void BootUpContextLogic();
    void ShutOffContextLogic();

    // Checks the request and puts the defaults in place of a bad scale or time; `motionDuration` is null for a motion
    // that has none. Then it shows the effect at `location`, turned toward `lookAt` if given. A failure gives none.
    Ref<StdEftInstProxy> ImpPlayEffect(EffectRequest request, Vec3 location, float* motionDuration = nullptr,
                                       std::optional<Vec3> lookAt = {});
    void TryDisposeAllocateVfxInstOnExit();

    // Each check logs a bad argument and tells whether it was bad.
    template <class T>
    bool VerifyArgIsNull(Ref<T> arg, std::string_view title = {}, std::string_view detail = {},
                         std::string_view argName = {}) const {
        return !arg && ReportArg(title, detail, argName, "[" + TypeName<T>() + "]");
    }
    bool VerifyStrArgIsEmpty(std::string_view arg, std::string_view title = {}, std::string_view detail = {},
                             std::string_view argName = {}) const;
    // Zero is bad too.
    bool VerifyArgIsNegative(float arg, std::string_view title = {}, std::string_view detail = {},
                             std::string_view argName = {}) const;
    bool VerifyDoIsInvalid(Ref<VfxGoInstProxyBasal> effect, std::string_view title = {}) const;

private:
    int LogicFsmCount() const;
    bool ReportArg(std::string_view title, std::string_view detail, std::string_view argName,
                   std::string_view suffix) const;
    bool VerifyEffectRequest(EffectRequest& request, float* motionDuration) const;
    Ref<StdEftInstProxy> AcquireEftInst(const EffectRequest& request) const;
    void ReadyEftContext(Ref<StdEftInstProxy> effect, EffectUse use);

    EntityActuatorWidgetBasal* HostEntityActuatorInst = nullptr;
    Ref<BattleContextLogicGoProxyBasal> LogicProxy;
    std::vector<std::pair<int, VfxInstAliveMode>> AllocateVfxInstDepot;
};

// A context that is configured by a table row of type TData, and whose logic object carries a TProxy.
template <class TData, class TProxy>
class ConfiguredExecContext : public BattleExecContextBasal {
public:
    virtual void AssignLogicGo(Ref<SceneObject> logicGo) {
        if (logicGo)
            AssignLogicGoProxy(AcquireComp<TProxy>(logicGo, false));
    }
    virtual Ref<SceneObject> RelieveLogicGo() { return RelieveLogicGoProxy(); }

    void AssemblyContextConfigData(const TData* config) { config_ = config; }
    void DisAssemblyContextConfigData() { config_ = nullptr; }
    // Null between uses.
    const TData* ContextConfig() const { return config_; }
    int Template() const { return config_ ? config_->Template() : BattleExecContextConst::InvalidContextTemplateID; }
    std::string TemplateStr() const { return ToText(Template()); }

private:
    const TData* config_ = nullptr;
};

// "**[title ]**[detail ]", the form of the error lines of contexts and graph actions.
std::string ContextErrorText(std::string_view title, std::string_view detail);

} // namespace DiroDA
