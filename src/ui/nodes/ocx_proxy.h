// The component on the root of every screen, tab, widget and list item through which code finds that template's nodes
// by tag. A tagged node is named by its tag, and the table is drawn up from the names when the template is read.
#pragma once

#include "engine/render/images/sprite.h"
#include "framework/foundation/vocabulary.h"

namespace engine {
class SpriteAtlas;
}

namespace DiroDA {

using engine::SpritePtr;

class SpriteAtlasDepositWidget;

struct OCXInfo {
    std::string Tag;
    Ref<SceneObject> GO;
};

} // namespace DiroDA

// Written as [tag, node].
template <>
struct engine::FieldTraits<DiroDA::OCXInfo> {
    static void Read(DiroDA::OCXInfo& row, const Value& value, const ReadContext& context);
    static void Copy(DiroDA::OCXInfo& to, const DiroDA::OCXInfo& from, const CloneMap& map);
};

namespace DiroDA {

class UITokenOcxProxy : public Component {
public:
    static constexpr const char* NoToken = "#NaN#";

    // Whether a node's name begins with "OCX_", "WidgetCtl_" or another of the tag prefixes.
    static bool IsTag(std::string_view name);

    // Names the template in error lines, and is what routes compare with their own token before they bind.
    virtual std::string UiRootToken() const { return NoToken; }
    std::string UiOcxCtlFetchToken() const { return UiRootToken(); }

    // These log one error line and give none for a tag or a control that is missing.
    Ref<SceneObject> QueryOCX(std::string_view tag);
    template <class T>
    Ref<T> TryGetOcx(std::string_view tag) {
        const Ref<SceneObject> node = QueryOCX(tag);
        const Ref<T> control = node ? node->GetComponent<T>() : nullptr;
        if (node.IsSet() && !control) // also for a node that has been destroyed
            ReportMissingControl(TypeName<T>(), tag);
        return control;
    }
    // Never logs.
    bool VerifyOCX(std::string_view tag);

    const std::vector<OCXInfo>& OCXInfoList() const { return rows_; }
    // From here on every lookup fails.
    void EraseOcxInfo();

    // The names from the scene's root down, for log lines; empty for none.
    static std::string QueryPath(Ref<SceneObject> node);

    // Atlases stay loaded until the template is destroyed or they are released here.
    std::shared_ptr<engine::SpriteAtlas> TryObtainSpriteAtlas(const std::string& atlasTag);
    // "AtlasTag[SpriteName]"
    SpritePtr TryObtainSprite(const std::string& spriteDesc);
    void NotifyDisposeSpriteAssetParcel();
    void EraseSpriteAtlasDeposit();

    // `tags` lists nodes that answer to a second tag besides their name.
    void Describe(FieldList& fields) override { fields("tags", rows_); }
    void OnTemplateRead() override;
    void OnDestroy() override;

private:
    void InitOCXDict();
    void ReportMissingControl(std::string_view kind, std::string_view tag) const;
    SpriteAtlasDepositWidget& ObtainSpriteAtlasDeposit();

    std::vector<OCXInfo> rows_;
    // The keys point into the rows.
    std::optional<std::unordered_map<std::string_view, Ref<SceneObject>>> nodes_;
    bool erased_ = false;
    Ref<SpriteAtlasDepositWidget> spriteAtlasDeposit_;
};

ENGINE_ENUM(UiWidgetProxyTypeTag, int32_t, Common, Layer1, Layer2, Layer3, Layer4);

// The root of a reusable widget.
class UiWidgetProxyBasal : public UITokenOcxProxy {
public:
    Ref<SceneObject> WidgetRoot() const { return Owner(); }
    const std::string& UiWidgetToken() const { return token_; }
    std::string UiRootToken() const override { return token_; }

    // Runs once a frame while the widget is active.
    engine::Event<>& UpdateAction();

    void Describe(FieldList& fields) override;

protected:
    UiWidgetProxyBasal() = default;

private:
    std::string token_;
};

// The depth tells which tag prefix the widget's nodes use, so that widgets can lie inside each other.
template <UiWidgetProxyTypeTag Depth>
class UiWidgetProxyOfDepth : public UiWidgetProxyBasal {
public:
    static constexpr UiWidgetProxyTypeTag UiWidgetProxyType = Depth;
};

class UiWidgetProxy : public UiWidgetProxyOfDepth<UiWidgetProxyTypeTag::Common> {};
class UiWidgetProxyLayer1 : public UiWidgetProxyOfDepth<UiWidgetProxyTypeTag::Layer1> {};
class UiWidgetProxyLayer2 : public UiWidgetProxyOfDepth<UiWidgetProxyTypeTag::Layer2> {};
class UiWidgetProxyLayer3 : public UiWidgetProxyOfDepth<UiWidgetProxyTypeTag::Layer3> {};
class UiWidgetProxyLayer4 : public UiWidgetProxyOfDepth<UiWidgetProxyTypeTag::Layer4> {};

// The root of a tab inside a screen, or of the screen itself.
class UiDomainWidgetBasal : public UITokenOcxProxy {
public:
    const std::string& LordUiTag() const { return Serial_LordUiTag; }
    const std::string& UiDomainTag() const { return Serial_UiDomainTag; }

    void Describe(FieldList& fields) override;

protected:
    UiDomainWidgetBasal() = default;

private:
    std::string Serial_LordUiTag;
    std::string Serial_UiDomainTag;
};

class UiDomainProxy : public UiDomainWidgetBasal {};

// Has its tags checked when the content is built, and removes itself in the game.
class UiTokenOcxVerifyAssistant : public UITokenOcxProxy {
public:
    void OnStart() override { Destroy(); }
};

} // namespace DiroDA
