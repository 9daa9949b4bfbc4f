/*
 * Collects the faults of each loaded template, from the UI contracts and from its text keys, and
 * turns each into a refusal of its own. A last check looks at all roots together for templates
 * that are missing.
 */
#include "build_content/screens/screen_checks.h"

#include "build_content/tables/table_set.h"
#include "engine/assets/object_template.h"
#include "ui/nodes/contracts.h"

namespace content {

void CheckScreens(Build& build) {
    // Throwing inside Attempt is how a reason gets into the list of refusals, so one fault does
    // not hide the next.
    const auto refuse = [&build](const std::string& reason) {
        build.Attempt([&] { throw engine::DataError(reason); });
    };
    std::vector<const engine::SceneObject*> roots;
    for (const auto& entry : build.templates) {
        const Build::Template& checked = entry.second;
        if (!checked.object)
            continue;
        const engine::SceneObject& root = *checked.object->Root();
        roots.push_back(&root);
        std::vector<std::string> faults = DiroDA::UiContracts::Breaches(root);
        // Texts that are not set on start are exempt, and without tables no key can be checked.
        for (const auto text : root.GetComponentsInChildren<DiroDA::UiTextKey>(true))
            if (!text->DisableAutoSetTextOnStart && build.tables && !build.tables->HasText(text->TextKey))
                faults.push_back(engine::Format("{0}: no text has the key {1}", text->Owner().Path(), text->TextKey));
        for (const std::string& fault : faults)
            refuse(engine::Format("{0}: {1}", checked.source.place, fault));
    }
    // What a refused template holds is not known.
    if (roots.size() == build.templates.size())
        std::ranges::for_each(DiroDA::UiContracts::MissingTemplates(roots), refuse);
}

} // namespace content
