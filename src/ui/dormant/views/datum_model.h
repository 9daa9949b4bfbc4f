// A view data model prepares what a screen shows, watches player properties, and is ticked every frame while it is in
// service. It is the ticked counterpart of a view service; UiViewLogicBasal keeps it up.
#pragma once

#include "framework/logic/actuator.h"
#include "player/monitors/property_monitor_assistant.h"
#include "player/services/business_view_service.h"

namespace DiroDA {

class UiViewDatumModelTickActuator : public SingletonActuatorBaseWidget<UiViewDatumModelTickActuator> {
public:
    using Model = std::shared_ptr<BusinessServiceBasalV2>;

    static void BootUp() { BootUpActuator("UiViewDatumModelTickActuator"); }
    // A model is listed once, and leaves the list when it is destroyed.
    static void MarkDatumModel(const Model& model);
    static void UnMarkDatumModel(const Model& model);
    // A model that throws is logged and stays listed.
    static void TickUiViewDatumModel(float deltaTime);

    void OnFrame() override { TickUiViewDatumModel(Time::UnscaledDelta()); }
};

template <class ViewService>
class UiViewDatumModel : public ViewService {
public:
    explicit UiViewDatumModel(const PropertyTokenSet& tokenSet = {}) : ViewService(tokenSet) {}

    void NotifyBeginService() {
        ViewService::NotifyBeginService();
        UiViewDatumModelTickActuator::MarkDatumModel(Object::SharedFrom(this));
    }

    void NotifyEndService() {
        UiViewDatumModelTickActuator::UnMarkDatumModel(Object::SharedFrom(this));
        OnEndService();
    }

protected:
    virtual void OnEndService() {}
};

using UiViewDatumModelStub = UiViewDatumModel<BusinessDataViewProviderServiceHandle>;
template <class TArg>
using UiViewDatumModelBasal = UiViewDatumModel<BusinessDataViewProviderServiceBasal<TArg>>;
template <class TData, class TArg>
using UiViewDatumModelSoloDataBasal = UiViewDatumModel<BusinessSoloDataViewProviderServiceBasal<TData, TArg>>;
template <class TKey, class TData, class TArg>
using UiViewDatumModelSetDataBasal = UiViewDatumModel<BusinessSetDataViewProviderServiceBasal<TKey, TData, TArg>>;

} // namespace DiroDA
