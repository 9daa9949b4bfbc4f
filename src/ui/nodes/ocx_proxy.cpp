/*
 * Draws up and serves the table through which code finds a template's nodes by tag. When the
 * template is read, TagCollector adds rows for the tagged nodes to those that the template lists
 * itself. The first lookup turns the rows into a map whose keys are views of the rows' strings, so
 * the rows must stay unchanged while the map exists. EraseOcxInfo ends this for good, and later
 * lookups find nothing. Sprite atlases go through a separate component that is fetched or added on
 * first use.
 */
#include "ui/nodes/ocx_proxy.h"

#include "data/assets/sprite_atlas_deposit.h"

void engine::FieldTraits<DiroDA::OCXInfo>::Read(DiroDA::OCXInfo& row, const Value& value, const ReadContext& context) {
    // Both items are indexed below, so the length is checked first.
    if (value.Items().size() != 2)
        value.Fail("expected [tag, node]");
    ReadField(row.Tag, value.Items()[0], context);
    ReadField(row.GO, value.Items()[1], context);
}

void engine::FieldTraits<DiroDA::OCXInfo>::Copy(DiroDA::OCXInfo& to, const DiroDA::OCXInfo& from, const CloneMap& map) {
    to.Tag = from.Tag;
    // The node goes through the map, so that a cloned row can point into the clone.
    CopyField(to.GO, from.GO, map);
}

namespace DiroDA {
namespace {

// "WidgetCtlLayer1_" does not begin with "WidgetCtl_", so each layer needs its own entry.
constexpr std::string_view TagPrefixes[] = {"OCX_",
                                            "ViewCtl_",
                                            "ItemCtl_",
                                            "WidgetCtl_",
                                            "WidgetCtlLayer1_",
                                            "WidgetCtlLayer2_",
                                            "WidgetCtlLayer3_",
                                            "WidgetCtlLayer4_",
                                            "UiDomain_"};

// Draws up one proxy's table. Its own nodes come first and must have distinct tags. The nodes of the widgets and tabs
// inside it follow, level by level, as far as their tags are still free.
class TagCollector {
public:
    // Rows listed in the template claim their tags before any node does. If one lists "OCX_Title"
    // and a node of this proxy also has that name, Collect throws.
    explicit TagCollector(std::vector<OCXInfo>& rows) : rows_(rows) {
        for (const OCXInfo& row : rows)
            taken_.insert(row.Tag);
    }

    void Collect(SceneObject& root) {
        Add("ROOT", root);
        Add("Root", root);
        CollectBelow(root, true);
        // Comes after the nodes below, and a refusal is ignored: a child with the root's name
        // keeps the tag.
        if (UITokenOcxProxy::IsTag(root.Name()))
            Add(root.Name(), root);
        // The list grows during the loop, hence the index instead of iterators. If the root holds
        // widgets A and C, and A holds B, the order is A, C, B, so a tag in C wins over the same
        // tag in B.
        for (size_t i = 0; i < nested_.size(); ++i)
            CollectBelow(*nested_[i], false);
    }

private:
    bool Add(const std::string& tag, SceneObject& node) {
        const bool isFree = taken_.insert(tag).second;
        if (isFree)
            rows_.push_back({tag, node});
        return isFree;
    }

    void CollectBelow(const SceneObject& parent, bool own) {
        for (SceneObject* node : parent.Children()) {
            // Add runs for every tagged node, and `own` only decides whether a refusal is an
            // error. The root node of a nested widget still counts as a node of the outer proxy;
            // only what lies below it is put off.
            if (UITokenOcxProxy::IsTag(node->Name()) && !Add(node->Name(), *node) && own)
                throw engine::DataError("two nodes have the tag " + node->Name());
            if (node->GetComponent<UITokenOcxProxy>())
                nested_.push_back(node);
            else
                CollectBelow(*node, own);
        }
    }

    std::vector<OCXInfo>& rows_;
    std::unordered_set<std::string> taken_;
    std::vector<SceneObject*> nested_;
};

// Added to a widget only when someone asks for its frames, since screens hold hundreds of widgets that never do.
struct WidgetTicker : Component {
    engine::Event<> update;

    void OnFrame() override { update.Invoke(); }
};

} // namespace

bool UITokenOcxProxy::IsTag(std::string_view name) {
    return std::ranges::any_of(TagPrefixes, [name](std::string_view prefix) { return name.starts_with(prefix); });
}

// Meant to run once for a set of rows: a second run would find the tags of its own nodes taken and
// throw.
void UITokenOcxProxy::OnTemplateRead() {
    TagCollector(rows_).Collect(Owner());
}

void UITokenOcxProxy::OnDestroy() {
    EraseOcxInfo();
    EraseSpriteAtlasDeposit();
}

// Bad rows are logged and left out, and of two rows with one tag the first stays. The collector
// adds no tag twice, but it does not compare the template's own rows with each other, so such
// doubles come to light here.
void UITokenOcxProxy::InitOCXDict() {
    if (nodes_)
        return;
    nodes_.emplace().reserve(rows_.size());
    for (const auto& [tag, node] : rows_)
        if (tag.empty())
            Log::Error("[RootToken: {0} ][OCX 名称无效][ {1} ]", UiRootToken(),
                       node ? QueryPath(node) : "*[Go Is Miss]*");
        else if (!node)
            Log::Error("[RootToken: {0} ][发现无效 OCX][OcxTag: {1} ][ 使用配置工具 处理下本UI View Template ]",
                       UiRootToken(), tag);
        else if (const auto [stored, added] = nodes_->emplace(tag, node); !added)
            Log::Error("[RootToken: {0} ][OCX Tag 重名][OcxTag: {1} ][ {2} :: {3} ]", UiRootToken(), tag,
                       QueryPath(stored->second), QueryPath(node));
}

// True means that the tag is in the table, not that its node is still alive: a node destroyed
// after the table was built keeps its entry.
bool UITokenOcxProxy::VerifyOCX(std::string_view tag) {
    if (tag.empty() || erased_)
        return false;
    InitOCXDict();
    return nodes_->contains(tag);
}

Ref<SceneObject> UITokenOcxProxy::QueryOCX(std::string_view tag) {
    if (VerifyOCX(tag))
        return nodes_->at(tag);
    // Tests in the same order as VerifyOCX, so the reason fits the check that failed.
    const char* reason = tag.empty() ? "Ocx Name Illegal" : erased_ ? "Ocx Is Empty" : "NOT Find Ocx";
    Log::Error("[Fetch Ocx Error][{0}][RootToken: {1} ][Ocx: {2} ]", reason, UiRootToken(),
               tag.empty() ? NoToken : tag);
    return {};
}

void UITokenOcxProxy::ReportMissingControl(std::string_view kind, std::string_view tag) const {
    Log::Error("[Fetch Ctl On Ocx Error][NOT Find Ctl][Ctl: {0} ][RootToken: {1} ][Ocx: {2} ]", kind, UiRootToken(),
               tag);
}

void UITokenOcxProxy::EraseOcxInfo() {
    // The map goes first, since its keys point into the rows.
    nodes_.reset();
    rows_.clear();
    erased_ = true;
}

std::string UITokenOcxProxy::QueryPath(Ref<SceneObject> node) {
    return node ? node->Path(" -> ") : "";
}

SpriteAtlasDepositWidget& UITokenOcxProxy::ObtainSpriteAtlasDeposit() {
    if (!spriteAtlasDeposit_) {
        spriteAtlasDeposit_ = Owner().GetOrAddComponent<SpriteAtlasDepositWidget>();
        spriteAtlasDeposit_->SetEnabled(false);
    }
    return *spriteAtlasDeposit_;
}

std::shared_ptr<engine::SpriteAtlas> UITokenOcxProxy::TryObtainSpriteAtlas(const std::string& atlasTag) {
    return ObtainSpriteAtlasDeposit().TryObtainSpriteAtlas(atlasTag);
}

SpritePtr UITokenOcxProxy::TryObtainSprite(const std::string& spriteDesc) {
    return ObtainSpriteAtlasDeposit().TryObtainSprite(spriteDesc);
}

void UITokenOcxProxy::NotifyDisposeSpriteAssetParcel() {
    // Does not add a deposit just to empty it.
    if (spriteAtlasDeposit_)
        spriteAtlasDeposit_->DisposeSpriteAtlasAsset();
}

void UITokenOcxProxy::EraseSpriteAtlasDeposit() {
    NotifyDisposeSpriteAssetParcel();
    // Drops only the reference. A later request gets the component through GetOrAddComponent
    // again.
    spriteAtlasDeposit_ = nullptr;
}

engine::Event<>& UiWidgetProxyBasal::UpdateAction() {
    // The first call adds the ticker and later ones find it, so all callers share one event.
    return Owner().GetOrAddComponent<WidgetTicker>()->update;
}

void UiWidgetProxyBasal::Describe(FieldList& fields) {
    UITokenOcxProxy::Describe(fields);
    fields("token", token_);
}

void UiDomainWidgetBasal::Describe(FieldList& fields) {
    UITokenOcxProxy::Describe(fields);
    fields("Serial_LordUiTag", Serial_LordUiTag)("Serial_UiDomainTag", Serial_UiDomainTag);
}

} // namespace DiroDA
