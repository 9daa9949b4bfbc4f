#include "ui/nodes/contracts.h"

#include "engine/core/text.h"

namespace DiroDA {
namespace {

using MakeHost = std::shared_ptr<UiNodeHost> (*)();

std::map<std::string, MakeHost>& Hosts() {
    static std::map<std::string, MakeHost> hosts;
    return hosts;
}

} // namespace

void UiContracts::Add(std::string token, MakeHost make) {
    Hosts()[std::move(token)] = make;
}

std::vector<std::string> UiContracts::Breaches(const SceneObject& root) {
    std::vector<std::string> breaches;
    for (const auto proxy : root.GetComponentsInChildren<UITokenOcxProxy>(true)) {
        const auto domain = proxy.As<UiDomainProxy>();
        const std::string token = domain ? domain->UiDomainTag() : proxy->UiRootToken();
        const auto host = Hosts().find(token);
        if (host == Hosts().end()) {
            if (token != UITokenOcxProxy::NoToken)
                breaches.push_back(Format("{0}: no class drives '{1}'", proxy->Owner().Path(), token));
        } else if (const auto missing = host->second()->MissingFrom(*proxy); !missing.empty()) {
            breaches.push_back(Format("{0} lacks {1}", proxy->Owner().Path(), engine::Join(missing, ", ")));
        }
    }
    return breaches;
}

} // namespace DiroDA
