// Intrusive doubly linked lists. The caller keeps the nodes; a node is in at most one list, and pushing it anywhere
// first takes it out of where it was. Variant 1 has bare nodes, variant 2 nodes with a payload.
#pragma once

#include <utility>

#include "framework/core/containers/link_ring.h"

namespace DiroDA {

template <class T>
class ViDoubleLinkNode1 : public ViLink {
public:
    bool IsAttach() const { return IsLinked(); }
    void Detach() { Unlink(); }
};

template <class T>
class ViDoubleLinkNode2 : public ViDoubleLinkNode1<T> {
public:
    ViDoubleLinkNode2() = default;
    explicit ViDoubleLinkNode2(T data) : Data(std::move(data)) {}

    T Data{};
};

template <class Node>
class ViIntrusiveLink : public ViLinkRing<Node> {
    using Ring = ViLinkRing<Node>;

public:
    ~ViIntrusiveLink() { this->Clear(); }

    void PushBack(Node& node) { PushBefore(this->_root, node); }
    void PushFront(Node& node) { PushAfter(this->_root, node); }
    static void PushAfter(Node& before, Node& node) {
        node.Detach();
        Ring::LinkAfter(before, node);
    }
    static void PushBefore(Node& after, Node& node) {
        node.Detach();
        Ring::LinkBefore(after, node);
    }

    // The list forms move every member over, in order, and leave `list` empty.
    void PushBack(ViIntrusiveLink& list) { PushBefore(this->_root, list); }
    void PushFront(ViIntrusiveLink& list) { PushAfter(this->_root, list); }
    static void PushAfter(Node& before, ViIntrusiveLink& list) {
        if (before.IsAttach())
            Ring::SpliceAfter(before, list);
    }
    static void PushBefore(Node& after, ViIntrusiveLink& list) {
        if (after.IsAttach())
            Ring::SpliceBefore(after, list);
    }
};

template <class T>
using ViDoubleLink1 = ViIntrusiveLink<ViDoubleLinkNode1<T>>;
template <class T>
using ViDoubleLink2 = ViIntrusiveLink<ViDoubleLinkNode2<T>>;

} // namespace DiroDA
