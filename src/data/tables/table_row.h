// Declares a design table. A row type names its fields once and inherits the static lookups that all tables share:
//
//     struct GlobalInfo : TableRow<GlobalInfo> {
//         int Value = 0;
//         ROW_FIELDS(Value)
//     };
//
// Rows keep their addresses until their table is reset, which only ever happens to the texts.
#pragma once

#include "data/tables/db_table.h"

// The fields that a piece may set besides Key: integers, texts and lists of integers. A missing list reads as empty.
#define ROW_FIELDS(...)                                                                                                \
    void Describe(engine::FieldList& fields) override {                                                                \
        static const FieldNames names = SplitNames("Key, " #__VA_ARGS__);                                              \
        DescribeRow(fields, names, Key, __VA_ARGS__);                                                                  \
    }

namespace DiroDA {

// KeyT is int or std::string. A row type that is read from XML hides XmlForm with its own.
template <class KeyT>
struct ViSealedHashKeyDataBase : DbRow {
    static constexpr DbXmlForm XmlForm{};

    KeyT Key{};

    const KeyT& ID() const { return Key; }
    DbKey HashKey() const final { return Key; }
};

// The one store of a row type.
template <class DataT>
class ViSealedHashKeyDb final : public DbTable {
public:
    using Rows = std::vector<const DataT*>;

    static ViSealedHashKeyDb& Instance() {
        static ViSealedHashKeyDb table;
        return table;
    }

    // In load order: piece by piece, then the injected rows.
    const Rows& Datas() {
        TryLoadDbData();
        return rows_;
    }

    std::shared_ptr<DbRow> NewRow() const override { return std::make_shared<DataT>(); }

    std::function<void(const Rows&)> OnDataLoadCompleted;

private:
    ViSealedHashKeyDb() : DbTable(typeid(DataT), !std::is_integral_v<decltype(DataT::Key)>, DataT::XmlForm) {}

    void OnRowAdded(const DbRow& row) override { rows_.push_back(static_cast<const DataT*>(&row)); }
    void OnReset() override { rows_.clear(); }
    void OnLoaded() override {
        if (OnDataLoadCompleted)
            OnDataLoadCompleted(rows_);
    }

    Rows rows_;
};

// Base holds the key, and the fields too where several tables have the same ones.
template <class DataT, class Base = ViSealedHashKeyDataBase<int>>
struct TableRow : Base {
    using KeyT = decltype(Base::Key);
    using Rows = std::vector<const DataT*>;

    // The store, to register, reset or fill the table.
    static ViSealedHashKeyDb<DataT>& Db() { return ViSealedHashKeyDb<DataT>::Instance(); }

    // Null when there is no such row.
    static const DataT* GetData(const KeyT& id) { return static_cast<const DataT*>(Db().GetData(id)); }
    static const DataT* GetDataExplicit(const KeyT& id) { return GetData(id); }
    // For a row that must be there: logs the id and throws when it is not.
    static const DataT& RequireData(const KeyT& id) { return static_cast<const DataT&>(Db().RequireData(id)); }
    static bool HasData(const KeyT& id) { return Db().HasData(id); }
    static bool Verify(const KeyT& id) { return HasData(id); }
    static const Rows& GetAllData() { return Db().Datas(); }

    static void TryInjectDataToDB(const std::vector<DataT>& dataBlock) {
        DbTable::Block block;
        for (const DataT& row : dataBlock)
            block.push_back(std::make_shared<DataT>(row));
        Db().TryInjectDataToDB(block);
    }
};

} // namespace DiroDA
