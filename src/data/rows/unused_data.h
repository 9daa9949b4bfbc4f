// Tables that no feature reads. The first three are registered and shipped with one row; the others are not registered.
#pragma once

#include "data/tables/table_row.h"

namespace DiroDA {

struct GlobalTaskData : TableRow<GlobalTaskData> {
    int TaskName = 0;
    int TaskDetails = 0;
    int ProgressRefresh = 0;
    int PageRedirectionNumber = 0;
    int TaskType = 0;
    int RequireValue1 = 0;
    int RequireValue2 = 0;
    int RequireValue3 = 0;
    int RequireValue4 = 0;
    ROW_FIELDS(TaskName, TaskDetails, ProgressRefresh, PageRedirectionNumber, TaskType, RequireValue1, RequireValue2,
               RequireValue3, RequireValue4)
};

struct AdditionalPropertiesData : TableRow<AdditionalPropertiesData> {
    // Stands for no entry, so no real row should use 0 as its key.
    static constexpr int InvalidEntryKey = 0;

    int Group = 0;
    int Weight = 0;
    int SkillGroup = 0;
    // Read together with StrengthValue: the type says what is changed, the value by how much.
    int StrengthType = 0;
    int StrengthValue = 0;
    int Note = 0;
    ROW_FIELDS(Group, Weight, SkillGroup, StrengthType, StrengthValue, Note)

    static void Init();
    // Returns a pointer and not a list, so a caller should allow for null.
    static const Rows* GetEntryGroup(int groupKey);
};

// Pet, Rank and Star together identify a row for GetData2, apart from the row's own key. The three
// should be unique as a set, since a later row replaces an earlier one with the same values.
struct SpecialConfig : TableRow<SpecialConfig> {
    int Rank = 0;
    int Star = 0;
    int Pet = 0;
    int Field = 0;
    int Synthetics = 0;
    std::vector<int> SyntheticsRank;
    ROW_FIELDS(Rank, Star, Pet, Field, Synthetics, SyntheticsRank)

    static void TryGenDict();
    // Null if the pet, the rank or the star is not found; the log line names the first of them
    // that failed.
    static const SpecialConfig* GetData2(int characterId, int rank, int star);
};

// Nearly the same stats as EnemyData, but without its ratio columns and with Gauge added. Note the
// spelling MaxHp here against MaxHP there.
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
    // Two fixed pairs of type and value; a third would need its own fields and its own entries in
    // ROW_FIELDS.
    int Type1 = 0;
    int Value1 = 0;
    int Type2 = 0;
    int Value2 = 0;
    ROW_FIELDS(AdditionName, AdditionNote, Type1, Value1, Type2, Value2)
};

struct SandTableBuffData : TableRow<SandTableBuffData> {
    // Holds the text itself, unlike the integer name fields of the task and bonus tables.
    std::string Name;
    int PropertyId = 0;
    ROW_FIELDS(Name, PropertyId)
};

// The columns are plain integers, and nothing here limits the Lock ones to 0 and 1.
struct SandTablePropertyTemplateData : TableRow<SandTablePropertyTemplateData> {
    int DamageFix = 0;
    int MergeFix = 0;
    int MultiCast = 0;
    int LockDrop = 0;
    int LockMerge = 0;
    int LockUse = 0;
    int LockSkill = 0;
    int AnyColor = 0;
    ROW_FIELDS(DamageFix, MergeFix, MultiCast, LockDrop, LockMerge, LockUse, LockSkill, AnyColor)
};

} // namespace DiroDA
