#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/geometry.h"

namespace DiroDA {

struct S2Int {
    int ID = 0;
    int Num = 0;
};

struct S2Float {
    int ID = 0;
    float Num = 0;
};

struct S2Str {
    int ID = 0;
    std::string Val;
};

struct S2StrInt {
    std::string StrVal;
    int IntVal = 0;
};

struct S3Int {
    int Type = 0;
    int ID = 0;
    int Num = 0;
};

// A vector in thousandths.
struct Vector3Xml {
    int X = 0;
    int Y = 0;
    int Z = 0;
};

// Compact id lists as text: "3|5" and "1=5|2=7". With `bIngoreZero`, whatever holds a value below 1 is left out.
struct UtilityHelper {
    static std::string ArrayToString(std::span<const int> values, bool bIngoreZero);
    // Skips the pieces that are no 32-bit integer.
    static std::vector<int> StringToArray(std::string_view text);
    static std::string S2IntToString(const S2Int& pair, bool bIngoreZero);
    static std::string S2IntToString(std::span<const S2Int> pairs, bool bIngoreZero);
};

struct ExtendVector3 {
    static engine::Vec3 ToVector3(const Vector3Xml& param) { return engine::Vec3(param.X, param.Y, param.Z) / 1000.0f; }
};

} // namespace DiroDA
