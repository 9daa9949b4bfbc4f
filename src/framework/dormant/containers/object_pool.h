// Recycling pools for code that needs a scratch object for a moment. The element released last is handed out first,
// and no element ever has two holders.
#pragma once

#include "engine/core/log.h"

#include <algorithm>
#include <memory>
#include <unordered_map>

namespace Hollowmere::Nivo {

template <class T>
class ObjectPool {
public:
    using Element = std::shared_ptr<T>;
    using Action = std::function<void(T&)>;

    explicit ObjectPool(Action actionOnGet = {}, Action actionOnRelease = {})
        : m_ActionOnGet(std::move(actionOnGet)), m_ActionOnRelease(std::move(actionOnRelease)) {}

    int CountAll() const { return created_; }
    int CountInactive() const { return static_cast<int>(m_Stack.size()); }
    int CountActive() const { return CountAll() - CountInactive(); }

    // The factory, when given, makes the element if none is idle.
    Element Get(const std::function<Element()>& factory = {}) {
        if (m_Stack.empty()) {
            m_Stack.push_back(factory ? factory() : std::make_shared<T>());
            ++created_;
        }
        Element element = std::move(m_Stack.back());
        m_Stack.pop_back();
        if (m_ActionOnGet && element)
            m_ActionOnGet(*element);
        return element;
    }

    void Release(Element element) {
        if (!m_Stack.empty() && m_Stack.back() == element)
            engine::Log::Error("Internal error. Trying to destroy object that is already released to pool.");
        if (!element || std::ranges::count(m_Stack, element) > 0)
            return;
        if (m_ActionOnRelease)
            m_ActionOnRelease(*element);
        m_Stack.push_back(std::move(element));
    }

private:
    std::vector<Element> m_Stack;
    Action m_ActionOnGet;
    Action m_ActionOnRelease;
    int created_ = 0;
};

// The process-wide pool of empty containers of one type.
template <class Container>
class ContainerPool {
public:
    static std::shared_ptr<Container> Get() { return Pool().Get(); }
    static void Release(std::shared_ptr<Container> toRelease) { Pool().Release(std::move(toRelease)); }

    static ObjectPool<Container>& Pool() {
        constexpr auto clear = [](Container& container) { container.clear(); };
        static ObjectPool<Container> pool(clear, clear);
        return pool;
    }
};

template <class T>
using ListPool = ContainerPool<std::vector<T>>;
template <class Key, class Value>
using DictionaryPool = ContainerPool<std::unordered_map<Key, Value>>;

} // namespace Hollowmere::Nivo
