/*
 * Turns the document's root into JSON text and back, and copies it from and to the live player
 * data. Describe names the fields once, so writing and reading share the same keys.
 */
#include "player/archive/archive_document.h"

#include "engine/core/records/fields.h"

namespace DiroDA {

void PlayerPropertyPackData_Json::Describe(engine::FieldList& fields) {
// The key is the property's own name: after a rename, an old archive's value is skipped as unknown
// and the property keeps its default.
#define X(name, type) fields(#name, name);
    PLAYER_PROPERTIES(X)
#undef X
    fields("PROPERTYVERSION", PROPERTYVERSION);
}

std::string PlayerPropertyPackData_Json::ToJson() const {
    return engine::ToJson(*this);
}

PlayerPropertyPackData_Json PlayerPropertyPackData_Json::FromJson(std::string_view text) {
    engine::Value document = engine::ParseJson(text);
    // Only lists directly under the root are cleaned: [a, null, b] becomes [a, b], and b moves up
    // one place.
    for (auto& [key, member] : document.Members())
        if (member.IsList())
            std::erase_if(member.Items(), [](const engine::Value& entry) { return entry.IsNull(); });
    return engine::FromValue<PlayerPropertyPackData_Json>(document);
}

PlayerPropertyPackData_Json
PlayerPropertyPackDataJsonKit::PackFrontEndPropertyData(const LocalPlayerPropertyData& data) {
    return Pack(data);
}

std::shared_ptr<LocalPlayerPropertyData>
PlayerPropertyPackDataJsonKit::UnPackFrontEndPropertyData(PlayerPropertyPackData_Json root) {
    return UnPack<LocalPlayerPropertyData>(std::move(root));
}

} // namespace DiroDA
