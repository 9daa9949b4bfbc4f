#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "player/data/local_player_property_data.h"

namespace DiroDA {

class BackEndPlayerPropertyData;

// The root of the archive's JSON document: one key per property in token order, then the version. The save records
// describe their own fields, so they stand in the document as they are.
struct PlayerPropertyPackData_Json {
#define X(name, type) type name{};
    PLAYER_PROPERTIES(X)
#undef X
    int PROPERTYVERSION = 0;

    void Describe(engine::FieldList& fields);

    std::string ToJson() const;
    // Missing keys keep their defaults; unknown keys and null list entries are skipped. Throws for any other text,
    // such as a value of the wrong kind or a number outside its field's width.
    static PlayerPropertyPackData_Json FromJson(std::string_view text);
};

// Copies between player data and the document's root. No signal is raised and no monitor is touched, so a worker may
// call these.
struct PlayerPropertyPackDataJsonKit {
    static PlayerPropertyPackData_Json PackFrontEndPropertyData(const LocalPlayerPropertyData& data);
    static std::shared_ptr<LocalPlayerPropertyData> UnPackFrontEndPropertyData(PlayerPropertyPackData_Json root);
    static PlayerPropertyPackData_Json PackBackEndPropertyData(const BackEndPlayerPropertyData& data);
    static std::shared_ptr<BackEndPlayerPropertyData> UnPackBackEndPropertyData(PlayerPropertyPackData_Json root);

private:
    template <class DataT>
    static PlayerPropertyPackData_Json Pack(const DataT& data) {
        PlayerPropertyPackData_Json root;
#define X(name, type) root.name = data.name.Value;
        PLAYER_PROPERTIES(X)
#undef X
        root.PROPERTYVERSION = data.PROPERTYVERSION;
        return root;
    }

    template <class DataT>
    static std::shared_ptr<DataT> UnPack(PlayerPropertyPackData_Json root) {
        auto data = std::make_shared<DataT>();
#define X(name, type) data->name.Value = std::move(root.name);
        PLAYER_PROPERTIES(X)
#undef X
        data->PROPERTYVERSION = root.PROPERTYVERSION;
        return data;
    }
};

} // namespace DiroDA
