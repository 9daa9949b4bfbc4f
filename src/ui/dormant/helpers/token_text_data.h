// A table of texts keyed by strings, in XML. The game ships none: its texts are keyed by number, see UiTokenTextSvr.
#pragma once

#include "data/tables/table_row.h"

namespace DiroDA {

struct UiTokenTextData : TableRow<UiTokenTextData, ViSealedHashKeyDataBase<std::string>> {
    static constexpr DbXmlForm XmlForm{"UiTokenTextData", "Key"};

    std::string Text;
    ROW_FIELDS(Text)
};

} // namespace DiroDA
