// The class-wide form of a token depot: one depot for each Singleton marker type.
#pragma once

#include "framework/foundation/token_depot.h"

namespace DiroDA {

// Gives a whole class one token depot, reached through static calls that pass straight on to it.
// The Singleton parameter only tells instantiations apart: two marker types with the same
// TokenInstT get two depots, while the same pair of arguments shares one throughout the program.
template <class Singleton, class TokenInstT>
class TokenInstSingletonDepotWidget : public TokenSingletonGenKitWidget<TokenInstT> {
public:
    using Inst = std::shared_ptr<TokenInstT>;

    static auto TokenInstQueue() { return Depot().TokenInstQueue(); }
    static int Count() { return Depot().Count(); }
    static bool HasTgtTokenInst(int token) { return Depot().HasTgtTokenInst(token); }
    static Inst ObtainTgtTokenInst(int token) { return Depot().ObtainTgtTokenInst(token); }
    static Inst GenTokenInst() { return Depot().GenTokenInst(); }
    static int GenTokenInst(Inst& inst) { return Depot().GenTokenInst(inst); }
    static void AddTokenInst(Inst inst) { Depot().AddTokenInst(std::move(inst)); }
    static void RemoveTokenInst(const auto& tokenOrInst) { Depot().RemoveTokenInst(tokenOrInst); }
    static void DisposeTgtTokenInst(const auto& tokenOrInst) { Depot().RemoveTokenInst(tokenOrInst); }
    static auto AcquireIterationQueue() { return Depot().AcquireIterationQueue(); }
    static void RefundIterationQueue() { Depot().RefundIterationQueue(); }
    static void EraseDepot() { Depot().EraseDepot(); }

private:
    // The first call that needs the depot makes it, a step C++ keeps thread-safe; the forwarders
    // add no lock for what follows.
    static TokenInstDepotWidget<TokenInstT>& Depot() {
        static TokenInstDepotWidget<TokenInstT> depot;
        return depot;
    }
};

} // namespace DiroDA
