// Doubly linked lists of values, which make and own their nodes. ViDoubleLink3 takes them from the heap;
// ViSealedPoolDoubleLink3 takes them from a pool, so that a list that grows and shrinks stops allocating.
#pragma once

#include <cstdint>
#include <memory>
#include <utility>

#include "framework/core/containers/link_ring.h"
#include "framework/dormant/containers/sealed_object_pool.h"

namespace DiroDA {

template <class T>
class ViDoubleLinkNode3 : public ViLink {
public:
    ViDoubleLinkNode3() = default;
    explicit ViDoubleLinkNode3(T data) : Data(std::move(data)) {}

    static auto CreateLinkNode() { return std::make_unique<ViDoubleLinkNode3>(); }
    static void DiscardLinkNode(std::unique_ptr<ViDoubleLinkNode3>) {}

    T Data{};
};

template <class T>
class ViSealedPoolDoubleLinkNode3 : public ViSealedPooledObjectInterface, public ViLink {
    using Pool = ViSealedObjectPool<ViSealedPoolDoubleLinkNode3>;

public:
    static auto CreateLinkNode() { return Pool::GetObject(); }
    static void DiscardLinkNode(std::unique_ptr<ViSealedPoolDoubleLinkNode3> node) { Pool::Discard(std::move(node)); }

    void Reset() override {
        Unlink();
        Data = {};
    }

    T Data{};
};

template <class T, class Node>
class ViValueLink : public ViLinkRing<Node> {
    using Ring = ViLinkRing<Node>;

public:
    // The nodes are freed, not pooled: a class-wide list may outlive the pool.
    ~ViValueLink() {
        this->ForEach([](Node& node) { delete &node; });
    }

    static std::unique_ptr<Node> CreateLinkNode() { return Node::CreateLinkNode(); }
    static void DiscardLinkNode(std::unique_ptr<Node> node) { Node::DiscardLinkNode(std::move(node)); }

    std::uint32_t Count() const { return _count; }
    T GetFront(const T& defaultValue) const { return this->IsEmpty() ? defaultValue : this->GetHead()->Data; }
    T GetBack(const T& defaultValue) const { return this->IsEmpty() ? defaultValue : this->GetTail()->Data; }

    void PushBack(T value) {
        PushBefore(this->_root, std::move(value));
        ++_count;
    }
    void PushFront(T value) {
        PushAfter(this->_root, std::move(value));
        ++_count;
    }
    // These two know no list, so they leave Count as it is.
    static void PushAfter(Node& before, T value) { Ring::LinkAfter(before, MakeNode(std::move(value))); }
    static void PushBefore(Node& after, T value) { Ring::LinkBefore(after, MakeNode(std::move(value))); }

    void PopFront() { Remove(*this->GetHead()); }
    void PopBack() { Remove(*this->GetTail()); }
    void Remove(Node& node) {
        if (!this->IsEnd(&node)) {
            --_count;
            DiscardLinkNode(std::unique_ptr<Node>(&node));
        }
    }
    void Clear() {
        this->ForEach([this](Node& node) { Remove(node); });
        _count = 0;
    }

private:
    static Node& MakeNode(T value) {
        std::unique_ptr<Node> node = CreateLinkNode();
        node->Data = std::move(value);
        return *node.release();
    }

    std::uint32_t _count = 0;
};

template <class T>
class ViDoubleLink3 : public ViValueLink<T, ViDoubleLinkNode3<T>> {
public:
    // Walks the live list. It steps before it yields, so the member just yielded may be removed.
    class Enumerator {
    public:
        explicit Enumerator(const ViDoubleLink3& list) : list_(&list), _node(list.GetHead()) {}

        bool MoveNext() {
            if (list_->IsEnd(_node))
                return false;
            _current = _node->Data;
            ViDoubleLink3::Next(_node);
            return true;
        }
        const T& Current() const { return _current; }
        void Reset() { _node = list_->GetHead(); }

    private:
        const ViDoubleLink3* list_;
        ViDoubleLinkNode3<T>* _node;
        T _current{};
    };

    Enumerator GetEnumerator() const { return Enumerator(*this); }

    bool Has(const T& value) const {
        for (auto* node = this->GetHead(); !this->IsEnd(node); this->Next(node))
            if (node->Data == value)
                return true;
        return false;
    }
};

template <class T>
class ViSealedPoolDoubleLink3 : public ViValueLink<T, ViSealedPoolDoubleLinkNode3<T>> {
public:
    T& operator[](ViSealedPoolDoubleLinkNode3<T>* iter) { return iter->Data; }
};

} // namespace DiroDA
