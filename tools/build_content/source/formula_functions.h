// The operators and functions of formulas. All throw DataError for arguments of the wrong kind or number.
#pragma once

#include "build_content/source/member_reads.h"
#include "engine/core/records/value.h"

namespace content {

// A whole number becomes an integer.
engine::Value NumberValue(double number);
engine::Value ApplyOperator(std::string_view symbol, const engine::Value& left, const engine::Value& right);
engine::Value CallFunction(std::string_view name, const engine::Value::List& arguments, MemberReads& reads);
// A list's item, counted from 1, or a map's member.
const engine::Value& ItemOf(const engine::Value& container, const engine::Value& index, MemberReads& reads);
// A map's member, or that member of every map in a list.
engine::Value MemberOf(const engine::Value& container, std::string_view name, MemberReads& reads);

} // namespace content
