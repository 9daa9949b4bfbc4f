// Tuples of up to seven members, each derived from the tuple with one member fewer. A reference to a smaller tuple
// class answers as that class would; ViTupleInterface answers for the whole object.
#pragma once

#include <any>
#include <cstdint>

namespace DiroDA {

// Value and Size are not virtual, and every layer hides them with its own, so the static type of a
// reference decides the answer. The private virtual pair is overridden in each layer instead, so
// the calls here reach the outermost one. A tuple of three seen as a ViTuple<T0> has size 1, but
// seen through this class it has size 3.
class ViTupleInterface {
public:
    // Lets a tuple be deleted through a pointer to this class or to a smaller tuple with all its
    // members destroyed.
    virtual ~ViTupleInterface() = default;
    // A copy of the member, or nothing when the index is out of range.
    std::any Value(std::uint32_t idx) const { return WholeValue(idx); }
    std::uint32_t Size() const { return WholeSize(); }

private:
    // These defaults serve the empty tuple, which does not override them.
    virtual std::any WholeValue(std::uint32_t) const { return {}; }
    virtual std::uint32_t WholeSize() const { return 0; }
};

// Only declared, so a tuple of more than seven members does not compile.
template <class... Ts>
class ViTuple;

// Ends the chain of bases.
template <>
class ViTuple<> : public ViTupleInterface {
public:
    // An index that no layer has claimed arrives here and yields an empty std::any.
    std::any Value(std::uint32_t) const { return {}; }
    std::uint32_t Size() const { return 0; }
};

// Only a macro can give each layer a member with a name of its own.
#define NIVO_TUPLE_LAYER(Index, ...)                                                                                   \
public                                                                                                                 \
    ViTuple<__VA_ARGS__> {                                                                                             \
    public:                                                                                                            \
        std::any Value(std::uint32_t idx) const {                                                                      \
            return idx == Index ? std::any(Value##Index) : ViTuple<__VA_ARGS__>::Value(idx);                           \
        }                                                                                                              \
        std::uint32_t Size() const {                                                                                   \
            return Index + 1;                                                                                          \
        }                                                                                                              \
        T##Index Value##Index{};                                                                                       \
                                                                                                                       \
    private:                                                                                                           \
        std::any WholeValue(std::uint32_t idx) const override {                                                        \
            return Value(idx);                                                                                         \
        }                                                                                                              \
        std::uint32_t WholeSize() const override {                                                                     \
            return Size();                                                                                             \
        }                                                                                                              \
    }

// clang-format off
template <class T0>
class ViTuple<T0> : NIVO_TUPLE_LAYER(0, );
// The macro takes the index of the new member, then the arguments of the base. It forms the
// member's type by joining T and the index, so the template parameters must keep the names T0, T1
// and so on.
template <class T0, class T1>
class ViTuple<T0, T1> : NIVO_TUPLE_LAYER(1, T0);
// Value(0) on this class passes from layer 2 through layer 1 to layer 0, which returns a copy of
// Value0; Value(3) falls through all three.
template <class T0, class T1, class T2>
class ViTuple<T0, T1, T2> : NIVO_TUPLE_LAYER(2, T0, T1);
// Members must be copyable, since std::any stores a copy, and std::any_cast must name the member's
// exact type.
template <class T0, class T1, class T2, class T3>
class ViTuple<T0, T1, T2, T3> : NIVO_TUPLE_LAYER(3, T0, T1, T2);
template <class T0, class T1, class T2, class T3, class T4>
class ViTuple<T0, T1, T2, T3, T4> : NIVO_TUPLE_LAYER(4, T0, T1, T2, T3);
// Bases are built before members, so Value0 is constructed first and Value5 last, and they are
// destroyed in reverse.
template <class T0, class T1, class T2, class T3, class T4, class T5>
class ViTuple<T0, T1, T2, T3, T4, T5> : NIVO_TUPLE_LAYER(5, T0, T1, T2, T3, T4);
template <class T0, class T1, class T2, class T3, class T4, class T5, class T6>
class ViTuple<T0, T1, T2, T3, T4, T5, T6> : NIVO_TUPLE_LAYER(6, T0, T1, T2, T3, T4, T5);
// clang-format on

#undef NIVO_TUPLE_LAYER

} // namespace DiroDA
