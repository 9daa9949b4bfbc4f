// The view of the block board, on the root of its template. It owns the block items and the effects, aims the turret
// and shows the team's HP. The screen that carries it calls Init when it opens and Clear when it closes.
#pragma once

#include "battle/board/view/board_effects.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/label.h"
#include "framework/kit/deposit_go_pool.h"

#include <map>

namespace DiroDA {

class SandTableContextAdapter : public Component {
public:
    static constexpr Seconds EffectMoveDur{0.1f};

    // In the order of their positions.
    std::vector<Ref<SandTableUIBlockAnchor>> BlockAnchors;
    std::vector<Ref<SandTableUILink>> Links;
    Ref<SandTableUIBlockItem> BlockRootGo;
    Ref<Transform> BlockLayerTrans;
    Ref<Transform> EffectLayerTrans;
    // Where a new block flies from.
    Ref<Transform> BlockCreateTrans;
    // These two must have the same parent.
    Ref<SandTableUILookPoint> LookAtPoint;
    Ref<SandTableUITurrent> Turrent;
    Ref<SandTableCastEffectScript> CastEffect;
    Ref<SandTableDropEffectScript> DropEffect;
    Ref<engine::ProgressBar> PlayerHpBar;
    Ref<engine::RichLabel> PlayerHpText;
    std::map<EntryDockPosTag, Ref<engine::ProgressBar>> HpBarDict;
    Ref<SceneObject> RedTrailObject;
    Ref<SceneObject> GreenTrailObject;
    Ref<SceneObject> BlueTrailObject;
    Ref<SceneObject> YellowTrailObject;

    void Init();
    void Clear();

    Ref<SandTableUIBlockAnchor> QueryBlockAnchor(SandTableBlockPos posFlag) const;
    // Through every anchor from the one to the other, both included; empty when they are the same.
    BlockPath QueryBlcokPath(SandTableBlockPos from, SandTableBlockPos to) const;

    Ref<SandTableUIBlockItem> CreateBlockItem(int32_t id);
    // Also brings the item to the front of the board.
    Ref<SandTableUIBlockItem> GetBlockItem(int32_t id);
    void RefundBlockItem(SandTableUIBlockItem& item);

    Ref<SandTableUILink> GetLinkByPrev(SandTableBlockPos prevPos) const;
    Ref<SandTableUILink> GetLinkByNext(SandTableBlockPos nextPos) const;
    void SetLinkState(bool state);

    void PlayUseBlockEffect(SandTableBlockPos pos, int32_t level, BlockColor color);
    // These two show nothing when nobody stands at the dock.
    void PlayTrail(SandTableBlockPos from, EntryDockPosTag to, BlockColor color);
    void PlayDropBlockEffect(EntryDockPosTag pos, BlockColor color);
    void PlayShotEffect(BlockColor color) { Turrent->PlayShotAnim(color); }

    void UpdateHP(float current, float max);
    void SetPetHpBarValue(EntryDockPosTag pos, float value);

    void Describe(FieldList& fields) override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    Ref<SceneObject> TrailOf(BlockColor color) const;
    void RefundCastEffect(SandTablePooledEffect& script) { BlockUseEffectPool.Refund(script.Owner()); }
    void RefundDropEffect(SandTablePooledEffect& script) { BlockDropEffectPool.Refund(script.Owner()); }

    std::map<SandTableBlockPos, Ref<SandTableUIBlockAnchor>> BlockAnchorDict;
    std::map<SandTableBlockPos, Ref<SandTableUILink>> PrevLinkDict;
    std::map<SandTableBlockPos, Ref<SandTableUILink>> NextLinkDict;
    std::map<int32_t, Ref<SandTableUIBlockItem>> BlockItemInstanceDict;
    // How far the row has faded: 0 is bright, and 1 as dark as it gets.
    float dimming_ = 0;
    DepositGoPool ItemPool;
    DepositGoPool BlockUseEffectPool;
    DepositGoPool BlockDropEffectPool;
};

} // namespace DiroDA
