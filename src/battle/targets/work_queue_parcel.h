// The short-lived candidate lists of target selection. They are borrowed from a pool and keep their capacity.
#pragma once

#include "battle/entity/pooled.h"
#include "engine/core/random.h"

#include <span>

namespace DiroDA {

// A coin toss with the game's generator.
inline bool DrawLowerHalf() {
    constexpr float Span = 1000;
    return engine::Random::Shared().Range(0.0f, Span) < Span / 2;
}

// The few entries never make a linked list worth its nodes, so one class serves as list and as two-ended queue. An
// index outside the list throws.
template <class T>
struct WorkQueueParcel : Pooled<WorkQueueParcel<T>> {
    int Count() const { return static_cast<int>(WorkQueue.size()); }
    T& operator[](int index) { return WorkQueue.at(index); }
    void Clear() { WorkQueue.clear(); }
    void Dispose() { Clear(); }

    void Add(T item) { WorkQueue.push_back(std::move(item)); }
    void AddFirst(T item) { Insert(0, std::move(item)); }
    void AddRange(std::span<const T> items) { WorkQueue.insert(WorkQueue.end(), items.begin(), items.end()); }
    // An empty list takes the item whatever the index.
    void Insert(int index, T item) {
        if (WorkQueue.empty() || index == Count())
            Add(std::move(item));
        else
            WorkQueue.insert(At(index), std::move(item));
    }
    // To the front or to the back. The first item draws no number.
    void RandomAdd(T item) {
        const bool toFront = !WorkQueue.empty() && DrawLowerHalf();
        Insert(toFront ? 0 : Count(), std::move(item));
    }

    void Remove(const T& item) {
        if (const auto found = std::ranges::find(WorkQueue, item); found != WorkQueue.end())
            WorkQueue.erase(found);
    }
    T RemoveAt(int index) {
        const auto place = At(index);
        T item = std::move(*place);
        WorkQueue.erase(place);
        return item;
    }
    T RemoveFirst() { return RemoveAt(0); }
    T RemoveLast() { return RemoveAt(Count() - 1); }

    std::vector<T> WorkQueue;

private:
    auto At(int index) {
        if (index < 0 || index >= Count())
            throw std::out_of_range("no such place in the work queue");
        return WorkQueue.begin() + index;
    }
};

template <class T>
using WorkLinkQueueParcel = WorkQueueParcel<T>;

} // namespace DiroDA
