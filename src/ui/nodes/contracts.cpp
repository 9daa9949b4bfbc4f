/*
 * Compares templates with the classes that drive them, in both directions. Add fills a table from
 * token to a function that makes the class; Breaches goes from the proxies in a tree to that
 * table, and MissingTemplates from the table to the trees. The table has to be filled before
 * either check, or Breaches finds no class for any token and MissingTemplates finds nothing to
 * miss.
 */
#include "ui/nodes/contracts.h"

#include "engine/core/text.h"
#include "ui/nodes/route.h"
#include "ui/views/view_context.h"
#include "ui/views/view_manager.h"

#include <set>

namespace DiroDA {
namespace {

using MakeHost = std::shared_ptr<UiNodeHost> (*)();

std::map<std::string, MakeHost>& Hosts() {
    static std::map<std::string, MakeHost> hosts;
    return hosts;
}

// A UiDomainProxy does not override UiRootToken and would answer NoToken, so its domain tag serves
// instead.
std::string TokenOf(const UITokenOcxProxy& proxy) {
    const auto* domain = dynamic_cast<const UiDomainProxy*>(&proxy);
    return domain ? domain->UiDomainTag() : proxy.UiRootToken();
}

} // namespace

void UiContracts::Add(std::string token, MakeHost make) {
    // A second class with the same token replaces the first.
    Hosts()[std::move(token)] = make;
}

std::vector<std::string> UiContracts::Breaches(const SceneObject& root) {
    std::vector<std::string> breaches;
    for (const auto proxy : root.GetComponentsInChildren<UITokenOcxProxy>(true)) {
        const std::string token = TokenOf(*proxy);
        const auto host = Hosts().find(token);
        if (host == Hosts().end()) {
            // A proxy that answers NoToken passes without a class. An empty token does not, and is
            // reported.
            if (token != UITokenOcxProxy::NoToken)
                breaches.push_back(Format("{0}: no class drives '{1}'", proxy->Owner().Path(), token));
        } else if (const auto missing = host->second()->MissingFrom(*proxy); !missing.empty()) {
            breaches.push_back(Format("{0} lacks {1}", proxy->Owner().Path(), engine::Join(missing, ", ")));
        }
    }
    return breaches;
}

std::vector<std::string> UiContracts::MissingTemplates(const std::vector<const SceneObject*>& roots) {
    // Gathered over all roots first, so a template in any one of them is enough.
    std::set<std::string> tokens;
    for (const SceneObject* root : roots)
        for (const auto proxy : root->GetComponentsInChildren<UITokenOcxProxy>(true))
            tokens.insert(TokenOf(*proxy));
    std::vector<std::string> missing;
    for (const auto& [token, make] : Hosts()) {
        const auto host = make();
        // Whether a class is a widget handle shows only on an instance, which is why one is made
        // before this test.
        if (tokens.contains(token) || std::dynamic_pointer_cast<UiCtlRefRouteBasal>(host))
            continue;
        const bool isScreen = std::dynamic_pointer_cast<UIViewContextInterface>(host) != nullptr;
        missing.push_back(isScreen ? Format("the game needs a screen {0}{1}", UIManager::UIViewTemplatePrefixKey, token)
                                   : Format("the game needs a tab '{0}'", token));
    }
    return missing;
}

} // namespace DiroDA
