/*
 * Keeps a map from token to remaining seconds. Showing, hiding, shutting off and ticking each edit
 * the map and then call Settle. Settle compares the map with the flag and acts only when the first
 * block appears or the last one goes.
 */
#include "ui/dormant/helpers/ui_block.h"

namespace DiroDA {

void UiBlockState::BootBlockSvr(const std::string& tag) {
    slot_.BootUp(service_, tag, {});
    // Blocks may have been shown before the object existed.
    slot_.Root->SetActive(onAir_);
}

int UiBlockState::ShowUiBlock(Seconds length) {
    if (++lastToken_ == std::numeric_limits<int>::max())
        lastToken_ = UiBlockTokenDftVal;
    const int token = lastToken_;
    timeRemain_[token] = length.value;
    Settle();
    return token;
}

void UiBlockState::HideUiBlock(int token) {
    timeRemain_.erase(token);
    Settle();
}

void UiBlockState::ShutOffUiBlock() {
    timeRemain_.clear();
    Settle();
}

void UiBlockState::Tick(float deltaTime) {
    for (auto& [token, remain] : timeRemain_)
        remain -= deltaTime;
    std::erase_if(timeRemain_, [](const auto& block) { return block.second <= 0; });
    Settle();
}

// The flag changes before the hook runs, so that a hook may show and hide blocks itself.
void UiBlockState::Settle() {
    const bool begins = !timeRemain_.empty();
    if (std::exchange(onAir_, begins) == begins)
        return;
    const auto report = [&](const std::exception&) {
        Log::Error(begins ? "[Begin UiBlock Has Exception][ {0} ]" : "[End UiBlock Has Exception][ {0} ]",
                   TypeName(service_.info));
    };
    if (const auto hook = begins ? OnBeginUiBlock : OnEndUiBlock)
        Guard(hook, report, GuardOrder::RecordFirst);
    // Reads the flag again instead of `begins`, because the hook may have shown or hidden blocks
    // and so changed it through a nested Settle.
    if (slot_.Root)
        slot_.Root->SetActive(onAir_);
}

} // namespace DiroDA
