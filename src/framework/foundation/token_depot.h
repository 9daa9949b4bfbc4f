// A token depot keeps token-carrying instances in insertion order and finds them by token. Its owner walks a snapshot,
// so instances may be added and removed during the walk; walks over one depot do not nest.
#pragma once

#include <memory>
#include <stdexcept>
#include <unordered_map>
#include <vector>

#include "framework/foundation/token.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

// Thrown to whoever is walking a list that has changed under the walk.
class CollectionModifiedError : public std::logic_error {
public:
    CollectionModifiedError() : std::logic_error("the collection was modified during the walk") {}
};

// A list of shared instances whose walks notice every change. A walk hands out its own hold on each instance.
template <class T>
class CheckedList {
public:
    struct End {};

    class Walker {
    public:
        explicit Walker(const CheckedList& list) : list_(&list), version_(list.version_) {}
        std::shared_ptr<T> operator*() const { return list_->items_[index_]; }
        bool operator==(End) const { return index_ >= list_->items_.size(); }
        void operator++() {
            if (version_ != list_->version_)
                throw CollectionModifiedError();
            ++index_;
        }

    private:
        const CheckedList* list_;
        unsigned version_;
        std::size_t index_ = 0;
    };

    Walker begin() const { return Walker(*this); }
    End end() const { return {}; }
    const std::vector<std::shared_ptr<T>>& Items() const { return items_; }
    std::vector<std::shared_ptr<T>>& Edit() {
        ++version_;
        return items_;
    }

private:
    std::vector<std::shared_ptr<T>> items_;
    unsigned version_ = 0;
};

// TokenInstT derives from DepotTokenInstBase. All depots of one element type share one token generator.
template <class TokenInstT>
class TokenInstDepotWidget : public TokenSingletonGenKitWidget<TokenInstT> {
public:
    using Inst = std::shared_ptr<TokenInstT>;
    // Keep the pointer in a local for the length of a walk: erasing the depot drops the depot's own hold.
    using Queue = std::shared_ptr<const CheckedList<TokenInstT>>;

    explicit TokenInstDepotWidget(bool initDepot = false, bool disposeWhenEmptyFlag = true)
        : disposeWhenEmpty_(disposeWhenEmptyFlag) {
        if (initDepot)
            EnsureStorage();
    }
    TokenInstDepotWidget(const TokenInstDepotWidget&) = delete;
    TokenInstDepotWidget& operator=(const TokenInstDepotWidget&) = delete;
    virtual ~TokenInstDepotWidget() = default;

    // The live list; null while the depot has no storage.
    Queue TokenInstQueue() const { return queue_; }
    bool DisposeWhenEmptyFlag() const { return disposeWhenEmpty_; }
    int Count() const { return static_cast<int>(byToken_.size()); }
    bool HasTgtTokenInst(int token) const { return token != 0 && byToken_.contains(token); }
    Inst ObtainTgtTokenInst(int token) const { return HasTgtTokenInst(token) ? byToken_.at(token) : nullptr; }

    Inst GenTokenInst() {
        Inst inst = std::make_shared<TokenInstT>();
        inst->ConferToken(this->GenToken());
        AddTokenInst(inst);
        return inst;
    }
    int GenTokenInst(Inst& inst) {
        inst = GenTokenInst();
        return inst->Token();
    }

    void AddTokenInst(Inst inst) {
        if (!inst) {
            Log::Error("[Error][TokenInstDepotWidget.AddTokenInst][InstT: {0} ][TokenInst Is Null]",
                       TypeName<TokenInstT>());
            return;
        }
        if (HasTgtTokenInst(inst->Token())) {
            Log::Error("[Error][TokenInstDepotWidget.AddTokenInst][InstT: {0} ][Token Is Existed][Token: {1} ]",
                       TypeName<TokenInstT>(), inst->Token());
            return;
        }
        EnsureStorage();
        queue_->Edit().push_back(inst);
        byToken_[inst->Token()] = inst;
        inst->OnAddToDepot();
    }

    void RemoveTokenInst(int token) {
        if (token == 0)
            return;
        if (const Inst inst = ObtainTgtTokenInst(token)) {
            byToken_.erase(token);
            std::erase(queue_->Edit(), inst);
            inst->OnRemoveFromDepot();
        }
        if (disposeWhenEmpty_ && byToken_.empty())
            Drop(queue_);
    }
    void RemoveTokenInst(const Inst& inst) { RemoveTokenInst(inst ? inst->Token() : 0); }
    void DisposeTgtTokenInst(int token) { RemoveTokenInst(token); }
    void DisposeTgtTokenInst(const Inst& inst) { RemoveTokenInst(inst); }

    // Refills the depot's one snapshot, which stops any walk that is still on it. Null without storage.
    Queue AcquireIterationQueue() {
        RefundIterationQueue();
        if (Count() > 0)
            snapshot_->Edit() = queue_->Items();
        return snapshot_;
    }
    void RefundIterationQueue() {
        if (const List snapshot = snapshot_)
            Clear(*snapshot);
    }

    // The hooks run while the depot still holds everything, and must not change it.
    virtual void EraseDepot() {
        const Queue queue = queue_;
        if (!queue)
            return;
        for (const Inst inst : *queue)
            inst->OnRemoveFromDepot();
        byToken_.clear();
        Drop(queue_);
        Drop(snapshot_);
    }
    void Dispose() { EraseDepot(); }

private:
    using List = std::shared_ptr<CheckedList<TokenInstT>>;

    void EnsureStorage() {
        for (List* list : {&queue_, &snapshot_})
            if (!*list)
                *list = std::make_shared<CheckedList<TokenInstT>>();
    }
    static void Drop(List& list) {
        if (const List dropped = std::move(list))
            Clear(*dropped);
    }
    // One by one, because an instance that is freed may take the depot with it, and so come back here.
    static void Clear(CheckedList<TokenInstT>& list) {
        while (!list.Items().empty()) {
            const Inst freed = std::move(list.Edit().back());
            list.Edit().pop_back();
        }
    }

    List queue_;
    List snapshot_;
    std::unordered_map<int, Inst> byToken_;
    bool disposeWhenEmpty_;
};

} // namespace DiroDA
