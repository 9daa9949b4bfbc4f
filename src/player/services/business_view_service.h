#pragma once

#include <utility>

#include "player/monitors/property_monitor_assistant.h"
#include "player/services/business_service_basal_v2.h"
#include "player/services/keyed_entry_set.h"

namespace DiroDA {

// A read-only provider of one screen's data model. It watches a set of player properties from construction on; its
// holder polls `HasModifySignal` and replaces a stale service with a fresh one, since a service is built only once.
class BusinessDataViewProviderServiceHandle : public BusinessServiceBasalV2 {
public:
    PropertyMonitorAssistant MonitorAssistant;

    void ReqMonitorProperty(const PropertyTokenSet& tokenSet) { MonitorAssistant.ReqMonitorProperty(tokenSet); }
    bool HasModifySignal() const { return MonitorAssistant.HasModifySignal(); }
    void EraseModifySignal() { MonitorAssistant.UnMarkModifySignal(); }
    void MarkModifySignal() { MonitorAssistant.MarkModifySignal(); }
    void NotifyReqBuildDataViewModel() { OnReqBuildDataViewModel(); }

    void NotifyDispose() {
        BusinessServiceBasalV2::NotifyDispose();
        MonitorAssistant.Dispose();
        EraseModifySignal();
    }

protected:
    explicit BusinessDataViewProviderServiceHandle(const PropertyTokenSet& tokenSet = {}) {
        ReqMonitorProperty(tokenSet);
    }

    virtual void OnReqBuildDataViewModel() = 0;
};

// Adds what the holder asked the service to show.
template <class ProviderArgT>
class BusinessDataViewProviderServiceBasal : public BusinessDataViewProviderServiceHandle {
public:
    ProviderArgT ProviderArg{};

    void ConferProviderArg(ProviderArgT providerArg) { ProviderArg = std::move(providerArg); }

    void NotifyDispose() {
        BusinessDataViewProviderServiceHandle::NotifyDispose();
        ProviderArg = ProviderArgT{};
    }

protected:
    explicit BusinessDataViewProviderServiceBasal(const PropertyTokenSet& tokenSet = {})
        : BusinessDataViewProviderServiceHandle(tokenSet) {}
};

// A view service whose model is one value.
template <class DataT, class ProviderArgT>
class BusinessSoloDataViewProviderServiceBasal : public BusinessDataViewProviderServiceBasal<ProviderArgT> {
public:
    DataT SoloData{};

    void MarkData(DataT data) { SoloData = std::move(data); }
    const DataT& OnMarkData() const { return SoloData; }

    void NotifyDispose() {
        BusinessDataViewProviderServiceBasal<ProviderArgT>::NotifyDispose();
        SoloData = DataT{};
    }

protected:
    explicit BusinessSoloDataViewProviderServiceBasal(const PropertyTokenSet& tokenSet = {})
        : BusinessDataViewProviderServiceBasal<ProviderArgT>(tokenSet) {}
};

// A view service whose model is a list of entries, one of which may be marked as selected.
template <class KeyT, class ValT, class ProviderArgT>
class BusinessSetDataViewProviderServiceBasal : public BusinessDataViewProviderServiceBasal<ProviderArgT>,
                                                public KeyedEntrySet<KeyT, ValT> {
public:
    ValT OnMarkData{};

    void MarkData(ValT data) { OnMarkData = std::move(data); }

    void TrySetMarkDataFromKey(const KeyT& key) {
        if (this->HasEntry(key))
            OnMarkData = this->TryGetEntry(key);
    }

    void TrySetMarkDataAtIdx(int idx) {
        if (idx >= 0 && idx < this->Count())
            OnMarkData = this->DataSet[idx];
    }

    void NotifyDispose() {
        BusinessDataViewProviderServiceBasal<ProviderArgT>::NotifyDispose();
        this->ClearEntries();
        OnMarkData = ValT{};
    }

protected:
    explicit BusinessSetDataViewProviderServiceBasal(const PropertyTokenSet& tokenSet = {})
        : BusinessDataViewProviderServiceBasal<ProviderArgT>(tokenSet) {}
};

} // namespace DiroDA
