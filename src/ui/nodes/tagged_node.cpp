/*
 * Looks up the tagged nodes of a bound template, caches what it finds and performs the usual steps
 * on it. Each TaggedNode links itself into its host's list when it is constructed, and the host
 * walks that list to check a template or to erase. Lookups go from the node through the host to
 * its current proxy.
 */
#include "ui/nodes/tagged_node.h"

#include "framework/foundation/helpers/engine_extend.h"

namespace DiroDA {

Ref<SceneObject> UiNodeHost::TryGetSceneObject(std::string_view tag) const {
    const Ref<UITokenOcxProxy> proxy = OcxProxy();
    return proxy && !tag.empty() ? proxy->QueryOCX(tag) : nullptr;
}

Ref<Transform> UiNodeHost::TryGetTransform(std::string_view tag) const {
    const Ref<SceneObject> node = TryGetSceneObject(tag);
    return node ? &node->GetTransform() : nullptr;
}

SpritePtr UiNodeHost::TryObtainSprite(const std::string& spriteDesc) const {
    return OcxProxy() ? OcxProxy()->TryObtainSprite(spriteDesc) : nullptr;
}

std::shared_ptr<engine::SpriteAtlas> UiNodeHost::TryObtainSpriteAtlas(const std::string& atlasTag) const {
    return OcxProxy() ? OcxProxy()->TryObtainSpriteAtlas(atlasTag) : nullptr;
}

std::vector<std::string> UiNodeHost::MissingFrom(UITokenOcxProxy& proxy) const {
    std::vector<std::string> missing;
    for (const TaggedNode* node = lastNode_; node; node = node->previous_) {
        // A tag that the table lacks gets one entry, and its kinds are skipped because there is no
        // node to test them on.
        if (!proxy.VerifyOCX(node->tag_)) {
            missing.emplace_back(node->tag_);
            continue;
        }
        for (const ControlKind* kind : node->kinds_)
            if (kind && !kind->isOn(*proxy.QueryOCX(node->tag_)))
                missing.push_back(Format("{0} on {1}", TypeName(kind->type), node->tag_));
    }
    // The walk runs from the last declared node to the first. With A missing and B lacking Button
    // and Image, it collects Button on B, Image on B, A, which becomes A, Image on B, Button on B.
    std::ranges::reverse(missing);
    return missing;
}

void UiNodeHost::EraseCtlRoute() {
    for (TaggedNode* node = lastNode_; node; node = node->previous_)
        node->Erase();
}

TaggedNode::TaggedNode(UiNodeHost& host, std::string_view tag, Kinds kinds)
    : host_(host), previous_(std::exchange(host.lastNode_, this)), tag_(tag), kinds_(kinds) {}

Ref<SceneObject> TaggedNode::Go() {
    if (!node_)
        node_ = host_.TryGetSceneObject(tag_);
    return node_;
}

Ref<Transform> TaggedNode::Tran() {
    const Ref<SceneObject> node = Go();
    return node ? &node->GetTransform() : nullptr;
}

void TaggedNode::Erase() {
    node_ = nullptr;
    // Only controls fetched through Get are listed here. The list is emptied before the first
    // Clear, and kinds other than these three are just let go.
    for (const Ref<Component>& control : std::exchange(controls_, {}))
        if (const auto button = control.As<engine::Button>())
            button->onClick.Clear();
        else if (const auto toggle = control.As<engine::Toggle>())
            toggle->onValueChanged.Clear();
        else if (const auto slider = control.As<engine::Slider>())
            slider->onValueChanged.Clear();
}

void TaggedNode::SetActive(bool active) {
    if (const auto node = Go())
        node->SetActive(active);
}

bool TaggedNode::IsActive() {
    const auto node = Go();
    return node && node->IsActive();
}

void TaggedNode::Restart() {
    SetActive(false);
    SetActive(true);
}

Ref<Transform> TaggedNode::ShowUiAvatar(int avatarId, float scale) {
    const Ref<SceneObject> setPoint = Go();
    if (!setPoint)
        return nullptr;
    EngineExtend::DestroyAllChild(setPoint);
    const Ref<SceneObject> avatar = UiViewLogicBasal::LoadUiAvatarGoInst(avatarId);
    // The parent is set first, since the position and scale below are relative to it. Activation
    // comes last, once the avatar is placed.
    avatar->SetParent(setPoint);
    const Ref<Transform> placement = avatar->GetComponent<Transform>();
    placement->SetLocalPosition({});
    placement->SetLocalScale(Vec3(scale));
    avatar->SetActive(true);
    return placement;
}

void TaggedNode::OnClick(std::function<void()> listener) {
    if (const auto button = Get<engine::Button>())
        button->onClick.Add(host_.Weakly(std::move(listener)));
}

void TaggedNode::RemoveClickListeners() {
    if (const auto button = Get<engine::Button>())
        button->onClick.Clear();
}

void TaggedNode::SetText(std::string text) {
    if (const auto key = Get<UiTextKey>())
        key->SetText(std::move(text));
}

void TaggedNode::SetTextArgs(std::vector<Arg> args) {
    if (const auto key = Get<UiTextKey>())
        key->SetTextArgs(std::move(args));
}

void TaggedNode::SetTextColor(Color color) {
    if (const auto key = Get<UiTextKey>())
        key->SetTextColor(color);
}

void TaggedNode::SetSprite(SpritePtr sprite) {
    if (const auto image = sprite ? Get<engine::Image>() : nullptr)
        image->sprite = std::move(sprite);
}

void TaggedNode::SetSprite(const std::string& spriteDesc) {
    SetSprite(host_.TryObtainSprite(spriteDesc));
}

TaggedNodeRow::TaggedNodeRow(UiNodeHost& host, std::string_view tagPattern, int first, int last,
                             TaggedNode::Kinds kinds) {
    // All the tags are built before the first node, because a node keeps only a view of its tag
    // and a growing vector moves its strings.
    for (int number = first; number <= last; ++number)
        tags_.push_back(Format(tagPattern, number));
    // Nodes cannot be moved and the host points at them; a deque grows at its end without moving
    // any.
    for (const std::string& tag : tags_)
        nodes_.emplace_back(host, tag, kinds);
}

void TaggedNodeRow::ShowOnly(int index) {
    for (int i = 0; i < Count(); ++i)
        (*this)[i].SetActive(i == index);
}

void TaggedNodeRow::ShowFirst(int count) {
    // With six nodes, a count of 3 leaves 0 to 2 on; 0 or less hides them all, and 6 or more shows
    // them all.
    for (int i = 0; i < Count(); ++i)
        (*this)[i].SetActive(i < count);
}

} // namespace DiroDA
