/*
 * Keeps one shared list of weak references to view data models and passes the frame time on to
 * those still alive. Being listed never keeps a model alive.
 */
#include "ui/dormant/views/datum_model.h"

namespace DiroDA {
namespace {

using WeakModel = std::weak_ptr<BusinessServiceBasalV2>;

std::vector<WeakModel>& OnImpDatumModelStubSet() {
    static std::vector<WeakModel> models;
    return models;
}

} // namespace

void UiViewDatumModelTickActuator::MarkDatumModel(const Model& model) {
    if (model && std::ranges::count(OnImpDatumModelStubSet(), model, &WeakModel::lock) == 0)
        OnImpDatumModelStubSet().push_back(model);
}

void UiViewDatumModelTickActuator::UnMarkDatumModel(const Model& model) {
    // Also sweeps out expired entries, which ticks merely skip until then.
    std::erase_if(OnImpDatumModelStubSet(),
                  [&](const WeakModel& each) { return each.expired() || each.lock() == model; });
}

void UiViewDatumModelTickActuator::TickUiViewDatumModel(float deltaTime) {
    // Walks a copy, because an update may mark or unmark models and so change the list. A model
    // marked meanwhile waits for the next tick.
    for (const WeakModel& listed : std::vector(OnImpDatumModelStubSet()))
        if (const Model model = listed.lock())
            Guard([&] { model->NotifyUpdate(deltaTime); },
                  [&](const std::exception& failure) {
                      Log::Error("[{0} Has Exception On Update][{1}]", TypeName(typeid(*model)), failure);
                  });
}

} // namespace DiroDA
