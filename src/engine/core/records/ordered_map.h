// A map that is walked in insertion order, so that runs repeat. Entries keep their addresses until they are erased.
#pragma once

#include <list>
#include <stdexcept>
#include <unordered_map>
#include <vector>

namespace engine {

template <class Key, class Mapped, class Hash = std::hash<Key>, class Equal = std::equal_to<Key>>
class OrderedMap {
    using Entries = std::list<std::pair<const Key, Mapped>>;

public:
    using key_type = Key;
    using mapped_type = Mapped;
    using value_type = typename Entries::value_type;
    using iterator = typename Entries::iterator;
    using const_iterator = typename Entries::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) {
        for (const auto& [key, value] : entries)
            Add(key, value);
    }
    OrderedMap(const OrderedMap& other) {
        for (const auto& [key, value] : other)
            Add(key, value);
    }
    OrderedMap(OrderedMap&&) noexcept = default;
    OrderedMap& operator=(OrderedMap other) noexcept {
        entries_.swap(other.entries_);
        index_.swap(other.index_);
        return *this;
    }

    // False, and nothing changes, when the key is taken.
    bool TryAdd(const Key& key, Mapped value) {
        if (contains(key))
            return false;
        index_.emplace(key, entries_.emplace(entries_.end(), key, std::move(value)));
        return true;
    }

    // Throws when the key is taken.
    Mapped& Add(const Key& key, Mapped value) {
        if (!TryAdd(key, std::move(value)))
            throw std::invalid_argument("the key is already in the map");
        return entries_.back().second;
    }

    Mapped* Find(const Key& key) {
        const auto found = index_.find(key);
        return found != index_.end() ? &found->second->second : nullptr;
    }
    const Mapped* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }

    // A snapshot, for walks that change the map.
    std::vector<Mapped> Values() const {
        std::vector<Mapped> values;
        values.reserve(size());
        for (const auto& entry : entries_)
            values.push_back(entry.second);
        return values;
    }

    Mapped& operator[](const Key& key) {
        Mapped* found = Find(key);
        return found ? *found : Add(key, Mapped());
    }
    Mapped& at(const Key& key) { return index_.at(key)->second; }
    const Mapped& at(const Key& key) const { return index_.at(key)->second; }
    bool contains(const Key& key) const { return index_.contains(key); }

    // Erased values are destroyed last, when the map is whole again, since their destructors may come back to it.
    bool erase(const Key& key) {
        const auto found = index_.find(key);
        if (found == index_.end())
            return false;
        Entries erased;
        erased.splice(erased.end(), entries_, found->second);
        index_.erase(found);
        return true;
    }
    void clear() {
        Entries erased;
        erased.swap(entries_);
        index_.clear();
    }

    size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }
    iterator begin() { return entries_.begin(); }
    iterator end() { return entries_.end(); }
    const_iterator begin() const { return entries_.begin(); }
    const_iterator end() const { return entries_.end(); }

private:
    Entries entries_;
    std::unordered_map<Key, iterator, Hash, Equal> index_;
};

} // namespace engine
