// Intrusive lists whose nodes know the list that they are in. A node can therefore leave from anywhere while the list
// keeps its size and its built-in cursor right, so a pass survives the removal of any member.
#pragma once

#include <cstdint>
#include <utility>

#include "framework/core/containers/link_ring.h"

namespace DiroDA {

template <class Node>
class ViRefList;

template <class Node>
class ViRefNodeBase : public ViLink {
public:
    bool IsAttach() const { return _list != nullptr; }
    bool IsAttach(const ViRefList<Node>& list) const { return _list == &list; }
    void Detach() {
        if (_list) {
            std::exchange(_list, nullptr)->OnDetach(*this);
            Unlink();
        }
    }

private:
    friend class ViRefList<Node>;
    ViRefList<Node>* _list = nullptr;
};

template <class T>
class ViRefNode1 : public ViRefNodeBase<ViRefNode1<T>> {
public:
    ~ViRefNode1() { this->Detach(); }
};

template <class T>
class ViRefNode2 : public ViRefNodeBase<ViRefNode2<T>> {
public:
    ViRefNode2() = default;
    explicit ViRefNode2(T data) : Data(std::move(data)) {}
    ~ViRefNode2() { this->Detach(); }

    T Data{};
};

template <class Node>
class ViRefList : public ViLinkRing<Node> {
    using Ring = ViLinkRing<Node>;

public:
    ViRefList() { this->_root._list = this; }
    ~ViRefList() {
        this->Clear();
        this->_root._list = nullptr;
    }

    std::uint32_t Size() const { return _cnt; }

    // A pass: BeginIterator, then until IsEnd take CurrentNode, call Next and handle the node taken.
    using Ring::IsEnd;
    using Ring::Next;
    void BeginIterator() { cursor_ = this->GetHead(); }
    bool IsEnd() const { return IsEnd(cursor_); }
    Node* CurrentNode() const { return cursor_; }
    void Next() { Next(cursor_); }
    void EndIterator() { cursor_ = &this->_root; }

    void PushBack(Node& node) { PushBefore(this->_root, node); }
    void PushFront(Node& node) { PushAfter(this->_root, node); }
    // Puts the node where a running pass does not reach it.
    void Push(Node& node) {
        if (IsEnd())
            PushBack(node);
        else
            PushFront(node);
    }
    void PushAfter(Node& before, Node& node) { Ring::LinkAfter(before, Adopt(node)); }
    void PushBefore(Node& after, Node& node) { Ring::LinkBefore(after, Adopt(node)); }

    // The list forms move every member of `list` into the list that holds the anchor.
    void PushBack(ViRefList& list) { PushBefore(this->_root, list); }
    void PushFront(ViRefList& list) { PushAfter(this->_root, list); }
    static void PushAfter(Node& before, ViRefList& list) {
        if (list.HandMembersTo(before._list))
            Ring::SpliceAfter(before, list);
    }
    static void PushBefore(Node& after, ViRefList& list) {
        if (list.HandMembersTo(after._list))
            Ring::SpliceBefore(after, list);
    }

private:
    friend class ViRefNodeBase<Node>;

    Node& Adopt(Node& node) {
        node.Detach();
        node._list = this;
        ++_cnt;
        return node;
    }

    bool HandMembersTo(ViRefList* receiver) {
        if (!receiver || receiver == this)
            return false;
        this->ForEach([receiver](Node& node) { node._list = receiver; });
        receiver->_cnt += std::exchange(_cnt, 0);
        EndIterator();
        return true;
    }

    void OnDetach(const ViRefNodeBase<Node>& node) {
        if (&node == cursor_)
            Next();
        --_cnt;
    }

    std::uint32_t _cnt = 0;
    Node* cursor_ = &this->_root;
};

template <class T>
using ViRefList1 = ViRefList<ViRefNode1<T>>;
template <class T>
using ViRefList2 = ViRefList<ViRefNode2<T>>;

} // namespace DiroDA
