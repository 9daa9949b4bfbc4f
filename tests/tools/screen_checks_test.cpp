/*
 * Checks that a screen or tab that exists as a type but has no template is refused by its name.
 * The types below are added to UiContracts, and refusalsFor then fills a build with templates from
 * YAML, runs both checks on it and returns what they refused.
 */
#include "build_content/screens/screen_checks.h"

#include "build_content/source/yaml.h"
#include "build_content/templates.h"
#include "engine/engine_registry.h"
#include "support/engine_test.h"
#include "ui/nodes/contracts.h"
#include "ui/nodes/route.h"
#include "ui/screen_bases/domain.h"
#include "ui/ui_registry.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using testing::HasSubstr;

// The refusal names a screen by its template: UIViewContext_CreditsUi is reported as
// UIView_CreditsUi.
struct UIViewContext_Map : UiScreen<UIViewContext_Map> {};
struct UIViewContext_CreditsUi : UiScreen<UIViewContext_CreditsUi> {};
struct Cell_Handle : UiControlHandle<Cell_Handle> {
    static constexpr const char* UiOcxCtlFetchToken = "Cell";
};
struct NorthTab : UiViewDomainBasal<NorthTab, UIViewContext_Map> {
    static constexpr const char* UiDomainTagVal = "North";
};

TEST(ScreenChecks, AScreenOrTabWithoutATemplateIsRefusedByName) {
    engine::RegisterEngineComponents();
    RegisterUiComponents();
    UiContracts::Add<UIViewContext_Map, UIViewContext_CreditsUi, Cell_Handle, NorthTab>();
    const support::TempFolder folder;
    const auto refusalsFor = [&](const char* templates) {
        // A new build for each call, so that the second result holds no refusals of the first.
        content::Build build(folder / "content", folder / "pack");
        const engine::Value document = content::ParseYaml(templates, "map.yaml");
        for (const auto& [name, source] : document.Members())
            build.templates[name].source = source;
        // Must come before CheckScreens: once a template is refused here, that refusal has to be
        // the only one, without the missing screen or tab.
        content::CheckTemplates(build);
        content::CheckScreens(build);
        return build.Refusals();
    };
    EXPECT_THAT(refusalsFor("UIView_Map: {name: UIView_Map, Canvas: {}, UIViewContextAdapter: {}}"),
                testing::ElementsAre(HasSubstr("screen UIView_CreditsUi"), HasSubstr("tab 'North'")));
    // What a refused template holds is not known.
    EXPECT_THAT(refusalsFor("UIView_Map: {Canvas: 5}"), testing::ElementsAre(HasSubstr("map.yaml:1")));
}

} // namespace
} // namespace DiroDA
