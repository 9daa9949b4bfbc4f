// Tuples of up to seven members, each derived from the tuple with one member fewer. A reference to a smaller tuple
// class answers as that class would; ViTupleInterface answers for the whole object.
#pragma once

#include <any>
#include <cstdint>

namespace DiroDA {

class ViTupleInterface {
public:
    virtual ~ViTupleInterface() = default;
    // A copy of the member, or nothing when the index is out of range.
    std::any Value(std::uint32_t idx) const { return WholeValue(idx); }
    std::uint32_t Size() const { return WholeSize(); }

private:
    virtual std::any WholeValue(std::uint32_t) const { return {}; }
    virtual std::uint32_t WholeSize() const { return 0; }
};

template <class... Ts>
class ViTuple;

template <>
class ViTuple<> : public ViTupleInterface {
public:
    std::any Value(std::uint32_t) const { return {}; }
    std::uint32_t Size() const { return 0; }
};

// What a tuple adds to the one that is a member smaller: it answers for its last member and passes the others down.
template <class Tuple, class Smaller>
class ViTupleLayer : public Smaller {
public:
    std::any Value(std::uint32_t idx) const {
        if (idx == Smaller::Size())
            return static_cast<const Tuple&>(*this).Last();
        return Smaller::Value(idx);
    }
    std::uint32_t Size() const { return Smaller::Size() + 1; }

private:
    std::any WholeValue(std::uint32_t idx) const override { return Value(idx); }
    std::uint32_t WholeSize() const override { return Size(); }
};

template <class T0>
class ViTuple<T0> : public ViTupleLayer<ViTuple<T0>, ViTuple<>> {
public:
    T0 Value0{};
    const T0& Last() const { return Value0; }
};

template <class T0, class T1>
class ViTuple<T0, T1> : public ViTupleLayer<ViTuple<T0, T1>, ViTuple<T0>> {
public:
    T1 Value1{};
    const T1& Last() const { return Value1; }
};

template <class T0, class T1, class T2>
class ViTuple<T0, T1, T2> : public ViTupleLayer<ViTuple<T0, T1, T2>, ViTuple<T0, T1>> {
public:
    T2 Value2{};
    const T2& Last() const { return Value2; }
};

template <class T0, class T1, class T2, class T3>
class ViTuple<T0, T1, T2, T3> : public ViTupleLayer<ViTuple<T0, T1, T2, T3>, ViTuple<T0, T1, T2>> {
public:
    T3 Value3{};
    const T3& Last() const { return Value3; }
};

template <class T0, class T1, class T2, class T3, class T4>
class ViTuple<T0, T1, T2, T3, T4> : public ViTupleLayer<ViTuple<T0, T1, T2, T3, T4>, ViTuple<T0, T1, T2, T3>> {
public:
    T4 Value4{};
    const T4& Last() const { return Value4; }
};

template <class T0, class T1, class T2, class T3, class T4, class T5>
class ViTuple<T0, T1, T2, T3, T4, T5>
    : public ViTupleLayer<ViTuple<T0, T1, T2, T3, T4, T5>, ViTuple<T0, T1, T2, T3, T4>> {
public:
    T5 Value5{};
    const T5& Last() const { return Value5; }
};

template <class T0, class T1, class T2, class T3, class T4, class T5, class T6>
class ViTuple<T0, T1, T2, T3, T4, T5, T6>
    : public ViTupleLayer<ViTuple<T0, T1, T2, T3, T4, T5, T6>, ViTuple<T0, T1, T2, T3, T4, T5>> {
public:
    T6 Value6{};
    const T6& Last() const { return Value6; }
};

} // namespace DiroDA
