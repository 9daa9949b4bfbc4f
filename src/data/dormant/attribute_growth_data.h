// Rows for a character's growth and for bonuses to its attributes. Their tables are not registered.
#pragma once

#include "data/tables/table_row.h"

namespace DiroDA {

struct CharacterGrownTemplateData : TableRow<CharacterGrownTemplateData> {
    int MaxHp = 0;
    int Atk = 0;
    int Def = 0;
    int Spd = 0;
    int Crit = 0;
    int ConstCrit = 0;
    int CritDmg = 0;
    int AntiCrit = 0;
    int ComboRate = 0;
    int ComboNum = 0;
    int Gauge = 0;
    int TrueDmg = 0;
    ROW_FIELDS(MaxHp, Atk, Def, Spd, Crit, ConstCrit, CritDmg, AntiCrit, ComboRate, ComboNum, Gauge, TrueDmg)
};

struct AttributeBonus : TableRow<AttributeBonus> {
    int AdditionName = 0;
    int AdditionNote = 0;
    int Type1 = 0;
    int Value1 = 0;
    int Type2 = 0;
    int Value2 = 0;
    ROW_FIELDS(AdditionName, AdditionNote, Type1, Value1, Type2, Value2)
};

} // namespace DiroDA
