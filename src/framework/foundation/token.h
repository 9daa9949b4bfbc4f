// Tokens identify requests, timers, monitors and pooled instances. They are 32-bit numbers, unique only within one
// kind, and 0 always means "none".
#pragma once

#include <cstdint>
#include <limits>

namespace DiroDA {

// Hands out 1001, 1002, ... and starts over at 1000 shortly before the 32-bit range ends.
class TokenGeneratorWidget {
public:
    static constexpr int InvalidTokenVal = 0;
    static constexpr int TokenDftVal = 1000;
    static constexpr int TokenMaxVal = std::numeric_limits<std::int32_t>::max() - 5000;

    int GenToken() {
        NextTokenVal = NextTokenVal < TokenMaxVal ? NextTokenVal + 1 : TokenDftVal;
        return NextTokenVal;
    }
    void Recovery() { NextTokenVal = TokenDftVal; }

    int NextTokenVal = TokenDftVal;
};

class TokenGenKitBase : public TokenGeneratorWidget {};

// The one generator of a kind. The kind is any marker type, which may be incomplete.
template <class SingletonT>
class TokenSingletonGenKitWidget {
public:
    static constexpr int InvalidTokenVal = 0;

    static TokenGeneratorWidget& TokenGenKit() {
        static TokenGeneratorWidget generator;
        return generator;
    }
    static int GenToken() { return TokenGenKit().GenToken(); }
    static void Recovery() { TokenGenKit().Recovery(); }
};

class TokenInstBase {
public:
    int Token() const { return token_; }
    void ConferToken(int token) { token_ = token; }

private:
    int token_ = 0;
};

// An entry of a token depot, told after it has been stored and after it has been removed.
class DepotTokenInstBase : public TokenInstBase {
public:
    virtual ~DepotTokenInstBase() = default;
    virtual void OnAddToDepot() {}
    virtual void OnRemoveFromDepot() {}
};

} // namespace DiroDA
