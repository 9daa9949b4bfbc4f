/*
 * Sets the draw order of canvases and particles, runs a row of tabs and spaces out letters. The
 * two layers work out their order when OnStart runs and do not follow later changes of the base
 * canvas. Tab resets its buttons, callback and current index together before it builds new ones,
 * and every choice, by tap or by code, passes through SetTabIndex.
 */
#include "ui/framework/controls/small_controls.h"

#include "engine/animation/effects/particle_system.h"
#include "engine/core/text.h"
#include "engine/ui/controls/selectable.h"

namespace DiroDA {

void PanelLayer::OnStart() {
    if (const auto canvas = Owner().GetComponent<engine::Canvas>()) {
        canvas->overrideSorting = true;
        // With a base order of 10 and an increment of 2, the canvas gets 12.
        canvas->sortingOrder = BaseCanvas->sortingOrder + LayerIncrement;
    }
}

void ParticleLayer::SetCanvasAndLayer(Ref<engine::Canvas> canvas, int layer) {
    BaseCanvas = canvas;
    LayerIncrement = layer;
    OnStart();
}

void ParticleLayer::OnStart() {
    if (!Owner().GetComponent<engine::ParticleSystem>())
        return;
    // Comes first, since the base class does nothing on an object without a canvas.
    Owner().GetOrAddComponent<engine::Canvas>();
    PanelLayer::OnStart();
}

void Tab::OnBeginTab(const std::optional<std::vector<Arg>>& tabData, int defaultIndex, const OnItemUpdate& onItemUpdate,
                     OnClicked onTabClicked) {
    // Clears the old callback too, so the new one can only be stored afterwards.
    Relese();
    OnTabClicked = std::move(onTabClicked);
    if (!tabData) {
        Log::Error("数据不能为空！！");
        return;
    }
    for (int i = 0; i < std::ssize(*tabData); ++i) {
        const Ref<SceneObject> tab = mTabs.emplace_back(SceneObject::Instantiate(goTemp, Owner()));
        tab->SetActive(true);
        tab->GetComponent<engine::Button>()->onClick.Add([self = Ref(*this), i] { self->SetTabIndex(i); });
        if (onItemUpdate)
            onItemUpdate(i, (*tabData)[i], *tab);
    }
    SetTabIndex(defaultIndex);
}

void Tab::SetTabIndex(int index) {
    if (mTabs.empty() || index < 0)
        return;
    const Ref<SceneObject> previous = current_ == None ? nullptr : mTabs[current_];
    // With 3 tabs, index 7 becomes 2. The previous tab is looked up before this, while current_
    // still points at it.
    current_ = std::min(index, static_cast<int>(mTabs.size()) - 1);
    // Calls a copy, since the callback may itself call Relese or OnBeginTab and so replace the
    // member while it runs.
    if (const OnClicked clicked = OnTabClicked)
        clicked(current_, previous, *mTabs[current_]);
}

void Tab::Relese() {
    OnTabClicked = nullptr;
    for (const Ref<SceneObject> tab : std::exchange(mTabs, {})) {
        if (tab)
            tab->Destroy();
    }
    current_ = None;
}

void TextSpacing::ModifyMesh(std::vector<engine::Quad>& characters) {
    const std::string& text = Owner().GetComponent<engine::Label>()->text;
    size_t position = 0;
    float shift = 0;
    for (size_t i = 0; i < characters.size() && position < text.size(); ++i) {
        for (auto& vertex : characters[i])
            vertex.position.x += shift;
        // With a spacing of 2, the characters of "ab\nc" move by 0, 2, 4 and 0: the line break
        // takes the shift of its own line, and the next line starts afresh. This counts on one
        // quad for each character, line breaks included.
        shift = engine::NextCharacter(text, position) == '\n' ? 0 : shift + spacing;
    }
}

} // namespace DiroDA
