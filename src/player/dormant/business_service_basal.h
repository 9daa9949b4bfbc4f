#pragma once

#include "player/monitors/property_monitor_assistant.h"
#include "player/services/keyed_entry_set.h"

namespace DiroDA {

// A feature service in one class: it watches player properties, keeps a keyed entry set and can be asked to save.
// The game's own services use the view and operation bases instead.
template <class KeyT, class ValT>
class BusinessServiceBasal : public KeyedEntrySet<KeyT, ValT> {
public:
    PropertyMonitorAssistant MonitorAssistant;
    ValT OnOpData{};

    virtual ~BusinessServiceBasal() = default;

    void ReqMonitorProperty(const PropertyTokenSet& tokenSet) { MonitorAssistant.ReqMonitorProperty(tokenSet); }
    void EraseModifySignal() { MonitorAssistant.UnMarkModifySignal(); }
    void BeginService() { OnBeginService(); }
    void Update() { OnUpdate(); }

    bool OpPropertyHasModifySignal() const {
        return MonitorAssistant.HasModifySignal() || MonitorAssistant.PropertyActuatorHasModifySignal();
    }

    // The service watches nothing from here on.
    void ReqSavePropertyArchive() {
        MonitorAssistant.Dispose();
        OnReqSavePropertyArchive();
    }

    void Dispose() {
        OnDispose();
        this->ClearEntries();
        OnOpData = ValT{};
        MonitorAssistant.Dispose();
        EraseModifySignal();
    }

protected:
    explicit BusinessServiceBasal(const PropertyTokenSet& tokenSet = {}) { ReqMonitorProperty(tokenSet); }

    virtual void OnBeginService() = 0;
    virtual void OnReqSavePropertyArchive() = 0;
    virtual void OnDispose() = 0;
    virtual void OnUpdate() {}
};

} // namespace DiroDA
