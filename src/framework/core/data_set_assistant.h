// Everyday chores on collections, in a form that never fails on a bad position, a missing key or a missing callback.
// Screens derive from these classes to call the helpers without qualification.
//
// A list is a std::vector and a linked list a std::list. An array is a std::array, a built-in array, or a std::span
// over a vector that must keep its length. A dictionary is any map. An absent container is an empty one. Members are
// handed to callbacks as copies, and an exception from a callback reaches the caller.
#pragma once

#include <algorithm>
#include <optional>
#include <ranges>
#include <span>
#include <string>
#include <vector>

#include "framework/foundation/token_depot.h"

namespace DiroDA {

namespace data_set {

template <class S>
concept Dictionary = requires { typename std::remove_cvref_t<S>::mapped_type; };
template <class S>
concept Indexed = std::ranges::random_access_range<S>;
template <std::ranges::range S>
using Member = std::ranges::range_value_t<S>;

template <class S>
auto FillOf() {
    if constexpr (Dictionary<S>)
        return std::type_identity<typename std::remove_cvref_t<S>::mapped_type>();
    else
        return std::type_identity<Member<S>>();
}
template <std::ranges::range S>
using Fill = typename decltype(FillOf<S>())::type;

// False for an empty std::function or a null function pointer.
template <class F>
bool IsGiven(const F& callback) {
    if constexpr (std::is_pointer_v<F> || requires { callback.target_type(); })
        return callback != nullptr;
    else
        return true;
}

// Equality as far as the type can tell; a NaN is still itself.
template <class T>
bool SeemsSame(const T& a, const T& b) {
    if constexpr (requires { a.first, a.second; })
        return SeemsSame(a.first, b.first) && SeemsSame(a.second, b.second);
    else if constexpr (requires { requires !std::same_as<Member<T>, T>; })
        return std::ranges::equal(a, b, SeemsSame<Member<T>>);
    else if constexpr (std::equality_comparable<T>)
        return a == b || (a != a && b != b); // NOLINT(misc-redundant-expression)
    else
        return true;
}

// Throws when the action adds, removes or replaces a member of anything but an array. The standard containers do not
// tell of changes, so the walk goes over a copy and compares after every step: it is for short sets.
template <class S, class Action>
void CheckedWalk(S& set, Action action) {
    if constexpr (requires(std::remove_const_t<S> changeable) { changeable.clear(); }) {
        const std::vector<Member<S>> before(set.begin(), set.end());
        for (const auto& member : before) {
            action(Member<S>(member));
            if (!std::ranges::equal(before, set, SeemsSame<Member<S>>))
                throw CollectionModifiedError();
        }
    } else {
        for (const auto& member : set)
            action(Member<S>(member));
    }
}

} // namespace data_set

template <class T>
struct IndexLookup {
    bool found = false;
    T value{};
    int index = -1;
};

template <class K, class T>
struct KeyLookup {
    bool found = false;
    T value{};
    K key{};
};

template <class T>
struct FetchResult {
    bool found = false;
    bool missing = true;
    T value{};
};

class DataSetAssistantBasal {
public:
    // Empties a list, linked list or dictionary; resets every slot of an array.
    template <std::ranges::range S>
    static void EraseSet(S&& dataSet) {
        Reset(dataSet, {});
    }
    // The fill value stays only in arrays.
    template <std::ranges::range S>
    static void EraseSet(S&& dataSet, const data_set::Fill<S>& eraseVal) {
        Reset(dataSet, eraseVal);
    }
    // Hands over every member first (of a dictionary, every key-value entry).
    template <std::ranges::range S, std::invocable<data_set::Member<S>> F>
    static void EraseSet(S&& dataSet, F memberEraseFunc) {
        EraseSet(dataSet, {}, std::move(memberEraseFunc));
    }
    template <std::ranges::range S, class F>
    static void EraseSet(S&& dataSet, const data_set::Fill<S>& eraseVal, F memberEraseFunc) {
        if (data_set::IsGiven(memberEraseFunc))
            data_set::CheckedWalk(dataSet, std::ref(memberEraseFunc));
        Reset(dataSet, eraseVal);
    }

    template <data_set::Indexed S>
    static IndexLookup<data_set::Member<S>> TryGetValue(const S& dataSet, int index) {
        if (index < 0 || index >= std::ssize(dataSet))
            return {.index = index};
        return {true, dataSet[index], index};
    }
    // The first member for which matchFunc(member, position) holds.
    template <data_set::Indexed S, std::predicate<data_set::Member<S>, int> F>
    static IndexLookup<data_set::Member<S>> TryGetValue(const S& dataSet, F matchFunc) {
        for (int i = 0; data_set::IsGiven(matchFunc) && i < std::ssize(dataSet); ++i) {
            data_set::Member<S> member = dataSet[i];
            if (matchFunc(member, i))
                return {true, std::move(member), i};
        }
        return {};
    }
    template <data_set::Dictionary S>
    static KeyLookup<typename S::key_type, typename S::mapped_type> TryGetValue(const S& dataSet,
                                                                                const typename S::key_type& key) {
        if (!dataSet.contains(key))
            return {.key = key};
        return {true, dataSet.at(key), key};
    }

    // Byte blocks, texts and lists of them are values, so a copy shares nothing with its source.
    template <class T>
    static T Clone(const T& source) {
        return source;
    }

    // White space around an optionally signed decimal number; anything else, or too large a number, gives 0.
    static std::int32_t TryParseToInt32(std::string_view input);
    static std::int64_t TryParseToInt64(std::string_view input);

    // Grows the list in place to `amount` members. The generator takes nothing, or the new member's position.
    template <class T, class F>
    static std::vector<T>& TryAllocateMember(std::vector<T>& dataSet, F memberGenFunc, int amount) {
        dataSet.reserve(std::max(amount, 0));
        while (std::ssize(dataSet) < amount)
            if constexpr (std::invocable<F>)
                dataSet.push_back(memberGenFunc());
            else
                dataSet.push_back(memberGenFunc(static_cast<int>(dataSet.size())));
        return dataSet;
    }
    // An array cannot grow, so the result is a longer copy.
    template <data_set::Indexed S, class F>
    [[nodiscard]] static auto TryAllocateMember(const S& dataSet, F memberGenFunc, int amount) {
        std::vector<data_set::Member<S>> grown(std::begin(dataSet), std::end(dataSet));
        TryAllocateMember(grown, std::move(memberGenFunc), amount);
        return grown;
    }

    // Replaces each member by memHandleAction(member, position).
    template <data_set::Indexed S, class F>
    static void TryHandleSetMember(S&& dataSet, F memHandleAction) {
        for (int i = 0; data_set::IsGiven(memHandleAction) && i < std::ssize(dataSet); ++i) {
            data_set::Member<S> handled = memHandleAction(data_set::Member<S>(dataSet[i]), i);
            if (i >= std::ssize(dataSet))
                throw CollectionModifiedError();
            dataSet[i] = std::move(handled);
        }
    }

    // Calls action(member, position); members that the action appends are visited too.
    template <data_set::Indexed S, class F>
    static void TryInvokeFuncOnMember(const S& dataSet, F action) {
        for (int i = 0; i < std::ssize(dataSet); ++i)
            TryInvokeFuncOnMemberAtSltIdx(dataSet, i, action);
    }
    // Calls action(value, key), which must not change the dictionary.
    template <data_set::Dictionary S, class F>
    static void TryInvokeFuncOnMember(const S& dataSet, F action) {
        if (data_set::IsGiven(action))
            data_set::CheckedWalk(dataSet, [&](const auto& entry) { action(entry.second, entry.first); });
    }
    template <std::ranges::range S, class Where, class F>
    static void TryInvokeFuncOnMemberAtSltIdx(const S& dataSet, const Where& indexOrKey, F&& action) {
        if (!data_set::IsGiven(action))
            return;
        if constexpr (data_set::Dictionary<S>) {
            if (dataSet.contains(indexOrKey)) {
                auto value = dataSet.at(indexOrKey);
                action(value, indexOrKey);
            }
        } else if (indexOrKey >= 0 && indexOrKey < std::ssize(dataSet)) {
            // NOLINTNEXTLINE(performance-unnecessary-copy-initialization): the action may change the set.
            data_set::Member<S> member = dataSet[indexOrKey];
            action(member, indexOrKey);
        }
    }

    // Pairs members as far as the shorter sequence goes.
    template <data_set::Indexed A, data_set::Indexed B>
    static auto ConvertToTuple(const A& first, const B& second) {
        const std::size_t count = std::min(std::size(first), std::size(second));
        std::vector<std::pair<data_set::Member<A>, data_set::Member<B>>> pairs;
        pairs.reserve(count);
        for (std::size_t i = 0; i < count; ++i)
            pairs.emplace_back(first[i], second[i]);
        return pairs;
    }

    // Both add up the amounts of several lists of pairs, or dictionaries, key by key in order of first appearance.
    // Totals wrap around. Over dictionaries the hash form gives an optional, empty when there was no entry at all.
    template <class S>
    static auto OverlayAmountSet(const std::vector<S>& incomeSets) {
        const auto totals = Overlay(incomeSets);
        using Totals = decltype(totals);
        return std::vector<std::pair<typename Totals::key_type, typename Totals::mapped_type>>(totals.begin(),
                                                                                               totals.end());
    }
    template <class S>
    static auto OverlayAmountHash(const std::vector<S>& incomeSets) {
        auto totals = Overlay(incomeSets);
        if constexpr (data_set::Dictionary<S>)
            return totals.empty() ? std::nullopt : std::optional(std::move(totals));
        else
            return totals;
    }

private:
    template <class S>
    static void Reset(S& dataSet, const data_set::Fill<S>& eraseVal) {
        if constexpr (requires { dataSet.clear(); })
            dataSet.clear();
        else
            std::ranges::fill(dataSet, eraseVal);
    }

    template <class S>
    static auto Overlay(const std::vector<S>& incomeSets) {
        using Pair = data_set::Member<S>;
        OrderedMap<std::remove_const_t<typename Pair::first_type>, typename Pair::second_type> totals;
        for (const S& set : incomeSets)
            for (const auto& [key, amount] : set)
                totals[key] = engine::WrappingAdd(totals[key], amount);
        return totals;
    }
};

class DataSetAssistant : public DataSetAssistantBasal {
public:
    // T is the exact type of a value, or a std::shared_ptr or Ref to the object's class or one of its bases.
    template <class T>
    static FetchResult<T> FetchArg(const Arg& arg) {
        std::optional<T> value = arg.Get<T>();
        return value ? FetchResult<T>{true, false, std::move(*value)} : FetchResult<T>{};
    }
    template <class T>
    static FetchResult<T> FetchArg(int idx, std::span<const Arg> args) {
        return FetchArg<T>(TryGetValue(args, idx).value);
    }
};

} // namespace DiroDA
