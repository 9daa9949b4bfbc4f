// Keeps the UI blocked for timed spans. While any block lives, the begin hook has run and the service's object is
// active; when the last one ends, by time-out or request, the end hook runs. A hook that throws changes nothing of
// that.
#pragma once

#include "framework/logic/actuator.h"

namespace DiroDA {

class UiBlockState {
public:
    explicit UiBlockState(const engine::ComponentType& service) : service_(service) {}

    std::function<void()> OnBeginUiBlock;
    std::function<void()> OnEndUiBlock;

    // Without it no block times out.
    void BootBlockSvr(const std::string& tag = {});
    // Gives the block's token.
    int ShowUiBlock(Seconds length = Seconds(10));
    void HideUiBlock(int token);
    void ShutOffUiBlock();
    void Tick(float deltaTime);
    bool UiBlockIsOnAirTag() const { return onAir_; }

private:
    static constexpr int UiBlockTokenDftVal = 1001;

    void Settle();

    const engine::ComponentType& service_;
    ActuatorSlot slot_;
    std::map<int, float> timeRemain_;
    int lastToken_ = UiBlockTokenDftVal;
    bool onAir_ = false;
};

// Each service T has its own blocks: T::Blocks().ShowUiBlock(Seconds(2)).
template <class T>
class UiBlockSvrBase : public Component {
public:
    static UiBlockState& Blocks() {
        static UiBlockState state(engine::ComponentTypeOf<T>());
        return state;
    }

    void OnFrame() override { Blocks().Tick(Time::Delta()); }
};

} // namespace DiroDA
