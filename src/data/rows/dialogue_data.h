// The texts of the interface by key. The text service registers Dialogue with the pieces of its region; the types named
// after those pieces are never registered themselves.
#pragma once

#include "data/tables/table_row.h"

namespace DiroDA {

struct DialogueRow : ViSealedHashKeyDataBase<int> {
    std::string DialogueContent;
    ROW_FIELDS(DialogueContent)
};

struct Dialogue : TableRow<Dialogue, DialogueRow> {};
struct DialogueEN : TableRow<DialogueEN, DialogueRow> {};
struct DialogueTW : TableRow<DialogueTW, DialogueRow> {};
struct DescriptionDialogueEN : TableRow<DescriptionDialogueEN, DialogueRow> {};
struct DescriptionDialogueTW : TableRow<DescriptionDialogueTW, DialogueRow> {};

struct UITextData : TableRow<UITextData> {
    static constexpr DbXmlForm XmlForm{"UITextData", "TextID"};

    std::string Text;
    std::string SheetName;
    std::string ColName;
    ROW_FIELDS(Text, SheetName, ColName)
};

} // namespace DiroDA
