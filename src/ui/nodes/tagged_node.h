// How a screen, tab or widget handle declares the nodes of its template, one line each:
//
//     UI_NODE(OCX_PlayGame, Button, Image);
//
// gives OCX_PlayGame_Button(), _Image(), _Go() and _Tran(), and the member OCX_PlayGame for the usual steps, such as
// OCX_PlayGame.OnClick(...). A control is looked up at its first use and kept; a missing one is logged and looked up
// again each time. The content build holds every template against these declarations (see UiContracts).
#pragma once

#include "engine/ui/controls.h"
#include "engine/ui/label.h"
#include "ui/nodes/ocx_proxy.h"
#include "ui/text/ui_text_key.h"
#include "ui/views/view_logic.h"

#include <deque>

namespace engine {
class SkeletonRenderer;
class ClipPlayer;
} // namespace engine

namespace DiroDA {

// The kinds of control that a node can be declared with. Any other component of the game can be named too.
namespace UiKind {
using engine::Button, engine::ClipPlayer, engine::Dropdown, engine::Image, engine::InputField, engine::LayoutGroup;
using engine::RawImage, engine::RichInput, engine::Scrollbar, engine::ScrollRect, engine::Selectable, engine::Slider;
using engine::Toggle, engine::ToggleGroup;
using RichText = engine::RichLabel;
using SkeletalGraphic = engine::SkeletonRenderer;
using Text = engine::Label;
using namespace DiroDA;
} // namespace UiKind

class TaggedNode;

// The base of everything that declares nodes. It must be held by a shared_ptr.
class UiNodeHost : public UiViewLogicBasal {
public:
    UiNodeHost(const UiNodeHost&) = delete;
    UiNodeHost& operator=(const UiNodeHost&) = delete;

    // The tag table that the nodes are looked up in; none while unbound.
    virtual Ref<UITokenOcxProxy> OcxProxy() const = 0;

    // Lookups without a cache. While unbound, or for an empty tag, they give none without a line in the log.
    Ref<SceneObject> TryGetSceneObject(std::string_view tag) const;
    Ref<Transform> TryGetTransform(std::string_view tag) const;
    template <class T>
    Ref<T> TryGetOcx(std::string_view tag) const {
        const Ref<UITokenOcxProxy> proxy = OcxProxy();
        return proxy && !tag.empty() ? proxy->TryGetOcx<T>(tag) : nullptr;
    }

    // None while unbound.
    virtual SpritePtr TryObtainSprite(const std::string& spriteDesc) const;
    virtual std::shared_ptr<engine::SpriteAtlas> TryObtainSpriteAtlas(const std::string& atlasTag) const;
    static std::string QueryPath(Ref<SceneObject> node) { return UITokenOcxProxy::QueryPath(node); }

    // Wraps a callback that uses `this` and may outlive it: it does nothing once this object is gone, and keeps the
    // object alive while it runs.
    template <class Callback>
    auto Weakly(Callback callback) {
        return [self = weak_from_this(), callback = std::move(callback)]<class... Args>(Args&&... args) {
            if (const auto alive = self.lock())
                callback(std::forward<Args>(args)...);
        };
    }

    // What the declared nodes need and the table lacks, one text each.
    std::vector<std::string> MissingFrom(UITokenOcxProxy& proxy) const;

protected:
    UiNodeHost() = default;

    // Removes every listener from the buttons, toggles and sliders that were used, and empties the caches.
    void EraseCtlRoute();

private:
    friend class TaggedNode;
    TaggedNode* lastNode_ = nullptr;
};

struct ControlKind {
    const std::type_info& type;
    bool (*isOn)(const SceneObject& node);
};

template <class T>
inline constexpr ControlKind ControlKindOf{typeid(T),
                                           [](const SceneObject& node) { return bool(node.GetComponent<T>()); }};

class TaggedNode {
public:
    static constexpr size_t MostKinds = 5;
    using Kinds = std::array<const ControlKind*, MostKinds>;

    // Only as a member of its host. The tag must outlive it.
    TaggedNode(UiNodeHost& host, std::string_view tag, Kinds kinds);
    TaggedNode(const TaggedNode&) = delete;
    TaggedNode& operator=(const TaggedNode&) = delete;

    std::string_view Tag() const { return tag_; }
    Ref<SceneObject> Go();
    Ref<Transform> Tran();

    template <class T>
    Ref<T> Get() {
        for (const Ref<Component>& cached : controls_)
            if (const Ref<T> control = cached.As<T>())
                return control;
        const Ref<T> control = host_.TryGetOcx<T>(tag_);
        if (control)
            controls_.push_back(control);
        return control;
    }

    // Each of these is skipped when the node or its control is missing.
    void SetActive(bool active);
    bool IsActive();
    // Switches it off and on, which plays an effect from its start.
    void Restart();
    // Replaces the node's children by that UI avatar. The caller may go on to turn the result, which may be none.
    Ref<Transform> ShowUiAvatar(int avatarId, float scale);
    // The listener stays until the host is closed or erased, and may use the host freely, even after closing it.
    void OnClick(std::function<void()> listener);
    void RemoveClickListeners();
    // Through the node's UiTextKey.
    void SetText(std::string text);
    void SetTextArgs(std::vector<Arg> args);
    void SetTextColor(Color color);
    // On the node's Image, which keeps its sprite when there is no new one.
    void SetSprite(SpritePtr sprite);
    void SetSprite(const std::string& spriteDesc);

private:
    friend class UiNodeHost;

    void Erase();

    UiNodeHost& host_;
    TaggedNode* previous_;
    std::string_view tag_;
    Kinds kinds_;
    Ref<SceneObject> node_;
    std::vector<Ref<Component>> controls_;
};

// Nodes whose tags differ only in a number. Index 0 is the first of them.
class TaggedNodeRow {
public:
    TaggedNodeRow(UiNodeHost& host, std::string_view tagPattern, int first, int last, TaggedNode::Kinds kinds);

    int Count() const { return static_cast<int>(nodes_.size()); }
    // Throws for a bad index.
    TaggedNode& operator[](int index) { return nodes_.at(static_cast<size_t>(index)); }
    auto begin() { return nodes_.begin(); }
    auto end() { return nodes_.end(); }

    // Every other node is switched off, so an index that none has hides them all.
    void ShowOnly(int index);
    void ShowFirst(int count);

private:
    std::vector<std::string> tags_;
    std::deque<TaggedNode> nodes_;
};

} // namespace DiroDA

#define UI_NODE(Tag, ...)                                                                                              \
    UI_EACH_KIND(UI_NODE_ACCESSOR, Tag __VA_OPT__(, ) __VA_ARGS__)                                                     \
    ::engine::Ref<::engine::SceneObject> Tag##_Go() {                                                                  \
        return Tag.Go();                                                                                               \
    }                                                                                                                  \
    ::engine::Ref<::engine::Transform> Tag##_Tran() {                                                                  \
        return Tag.Tran();                                                                                             \
    }                                                                                                                  \
    ::DiroDA::TaggedNode Tag {                                                                                         \
        *this, #Tag, {                                                                                                 \
            UI_EACH_KIND(UI_NODE_KIND, Tag __VA_OPT__(, ) __VA_ARGS__)                                                 \
        }                                                                                                              \
    }

// UI_NODE_ROW(Stars, "OCX_Star{0}", 1, 6, Image) declares OCX_Star1 to OCX_Star6 as Stars[0] to Stars[5].
#define UI_NODE_ROW(Name, TagPattern, First, Last, ...)                                                                \
    ::DiroDA::TaggedNodeRow Name {                                                                                     \
        *this, TagPattern, First, Last, {                                                                              \
            UI_EACH_KIND(UI_NODE_KIND, Name __VA_OPT__(, ) __VA_ARGS__)                                                \
        }                                                                                                              \
    }

#define UI_NODE_ACCESSOR(Tag, Kind)                                                                                    \
    ::engine::Ref<::DiroDA::UiKind::Kind> Tag##_##Kind() {                                                             \
        return Tag.Get<::DiroDA::UiKind::Kind>();                                                                      \
    }
#define UI_NODE_KIND(Tag, Kind) &::DiroDA::ControlKindOf<::DiroDA::UiKind::Kind>,
#define UI_EACH_KIND(Do, Tag, ...) __VA_OPT__(UI_KIND_1(Do, Tag, __VA_ARGS__))
#define UI_KIND_1(Do, Tag, Kind, ...) Do(Tag, Kind) __VA_OPT__(UI_KIND_2(Do, Tag, __VA_ARGS__))
#define UI_KIND_2(Do, Tag, Kind, ...) Do(Tag, Kind) __VA_OPT__(UI_KIND_3(Do, Tag, __VA_ARGS__))
#define UI_KIND_3(Do, Tag, Kind, ...) Do(Tag, Kind) __VA_OPT__(UI_KIND_4(Do, Tag, __VA_ARGS__))
#define UI_KIND_4(Do, Tag, Kind, ...) Do(Tag, Kind) __VA_OPT__(UI_KIND_5(Do, Tag, __VA_ARGS__))
#define UI_KIND_5(Do, Tag, Kind) Do(Tag, Kind)
