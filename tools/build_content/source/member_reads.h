// Which members of which records the formulas have asked for. A member that none asks for is misspelt or left over, and
// would otherwise be ignored in silence.
#pragma once

#include "engine/core/records/value.h"

#include <set>
#include <tuple>

namespace content {

class MemberReads {
public:
    // `holder` is a record or a list of them.
    void Note(const engine::Value& holder, std::string_view member);
    // `definition` is a list or a map of records, or of lists of them. Throws DataError for a member that was asked of
    // none of its records; a whole record may go unused.
    void RefuseUnread(const std::string& name, const engine::Value& definition) const;

private:
    // Formulas work on copies, so a record is known by where it was written.
    using Read = std::tuple<const char*, int, std::string>;

    static Read ReadOf(const engine::Value& record, std::string_view member);

    std::set<Read> reads_;
};

} // namespace content
