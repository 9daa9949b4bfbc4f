// The ring of links under every linked list of the container library. A ring has a sentinel node that ends a walk in
// either direction; nodes and rings never move, and each takes itself out of the other when it dies.
#pragma once

namespace DiroDA {

class ViLink {
public:
    ViLink() = default;
    ViLink(const ViLink&) = delete;
    ViLink& operator=(const ViLink&) = delete;
    ~ViLink() { Unlink(); }

private:
    template <class>
    friend class ViLinkRing;

    static void Link(ViLink& pre, ViLink& next) {
        pre._next = &next;
        next._pre = &pre;
    }

    ViLink* _pre = nullptr;
    ViLink* _next = nullptr;

protected:
    bool IsLinked() const { return _pre != nullptr; }
    void Unlink() {
        if (IsLinked()) {
            Link(*_pre, *_next);
            _pre = _next = nullptr;
        }
    }
};

template <class NodeT>
class ViLinkRing {
public:
    using Node = NodeT;

    bool IsEmpty() const { return _root._next == &_root; }
    bool IsNotEmpty() const { return !IsEmpty(); }
    // Both give the sentinel when the list is empty.
    Node* GetHead() const { return static_cast<Node*>(_root._next); }
    Node* GetTail() const { return static_cast<Node*>(_root._pre); }
    bool IsEnd(const Node* node) const { return node == &_root; }
    static void Next(Node*& node) { node = static_cast<Node*>(node->_next); }
    static void Pre(Node*& node) { node = static_cast<Node*>(node->_pre); }

    template <class T>
    void SetValue(const T& value) {
        ForEach([&](Node& node) { node.Data = value; });
    }

    // For nodes that their caller keeps, and which can detach themselves.
    void Clear() {
        ForEach([](Node& node) { node.Detach(); });
    }
    void ClearAndClearContent() {
        ForEach([](Node& node) { node.Data = {}; });
        Clear();
    }

    // Steps before it calls, so the action may detach the node that it is given.
    template <class Action>
    void ForEach(Action action) const {
        for (Node* node = GetHead(); !IsEnd(node);) {
            Node& current = *node;
            Next(node);
            action(current);
        }
    }

protected:
    ViLinkRing() { ViLink::Link(_root, _root); }

    static void LinkAfter(ViLink& before, ViLink& node) { LinkBetween(before, node, node, *before._next); }
    static void LinkBefore(ViLink& after, ViLink& node) { LinkAfter(*after._pre, node); }

    static void SpliceAfter(ViLink& before, ViLinkRing& list) {
        if (list.IsNotEmpty()) {
            LinkBetween(before, *list._root._next, *list._root._pre, *before._next);
            ViLink::Link(list._root, list._root);
        }
    }
    static void SpliceBefore(ViLink& after, ViLinkRing& list) { SpliceAfter(*after._pre, list); }

    Node _root;

private:
    static void LinkBetween(ViLink& before, ViLink& head, ViLink& tail, ViLink& after) {
        ViLink::Link(before, head);
        ViLink::Link(tail, after);
    }
};

} // namespace DiroDA
