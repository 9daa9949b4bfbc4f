#pragma once

#include <ranges>
#include <vector>

namespace DiroDA {

// What every save record offers. Records are plain values, so a copy is always deep; `CloneEx` moves a record's own
// fields between the record and the classes that derive from it to add run-time extras.
template <class RecordT>
class SaveRecord {
public:
    SaveRecord() = default;
    SaveRecord(const SaveRecord&) = default;
    SaveRecord& operator=(const SaveRecord&) = default;
    virtual ~SaveRecord() = default;

    // May be called any number of times.
    void Dispose() {
        OnDispose();
        static_cast<RecordT*>(this)->ReleaseStamps();
    }

    RecordT Clone() const { return CloneEx<RecordT>(); }

    // The fields that ExT adds keep their initial values.
    template <class ExT>
    ExT CloneEx() const {
        ExT copy;
        static_cast<RecordT&>(copy) = static_cast<const RecordT&>(*this);
        return copy;
    }

    static std::vector<RecordT> CloneArray(const std::vector<RecordT>& srcDataSet) { return srcDataSet; }

    // Takes a range of records or of pointers to records; null pointers are left out.
    template <class DesT = RecordT, std::ranges::range RangeT>
    static std::vector<DesT> CloneArrayEx(const RangeT& srcDataSet) {
        std::vector<DesT> copies;
        for (const auto& source : srcDataSet) {
            if constexpr (requires { *source; }) {
                if (source)
                    copies.push_back(source->template CloneEx<DesT>());
            } else {
                copies.push_back(source.template CloneEx<DesT>());
            }
        }
        return copies;
    }

protected:
    virtual void OnDispose() {}
    // Hidden by the records that hold time stamps.
    void ReleaseStamps() {}
};

} // namespace DiroDA
