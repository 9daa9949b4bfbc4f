/*
 * Turns an asset's category and tag into its catalog address, working from one table of prefixes
 * and kinds that is indexed by category. Signatures built from that table are cached for the life
 * of the program, and the existence tests look them up in a set that stays empty until
 * SniffAaLocalAsset copies in the catalog's keys. Neither the cache nor the set is locked.
 * Separate helpers check the text that names a sprite within an atlas and split it in two.
 */
#include "data/assets/asset_category.h"

#include "engine/assets/catalog.h"
#include "engine/core/log.h"
#include "engine/core/text.h"

#include <array>
#include <clocale>
#include <cwctype>
#include <map>
#include <unordered_set>

namespace DiroDA {

using namespace engine;

namespace {

using Kind = AssetConst::FileKind;

struct Category {
    std::string_view prefix;
    Kind kind;
};

const Category& CategoryOf(AssetCategoryTag category) {
    // The rows stand in the order of AssetCategoryTag, because the tag's value is the index. A tag
    // added to the enum without a row in the same place shifts the later categories onto wrong
    // prefixes; one added at the end gets an empty prefix and Kind::Data, with no compile error.
    static constexpr std::array<Category, ToUnderlying(AssetCategoryTag::ACT_Max)> categories{{
        {AssetConst::VibPrefix, Kind::Data},
        {"Entity/EntityAvatar/", Kind::ObjectTemplate},
        {"UI/UIView/", Kind::ObjectTemplate},
        {"UI/DynamicUITemplate/", Kind::ObjectTemplate},
        {"UI/UIDynamicTexture/", Kind::Texture},
        {AssetConst::SpriteAtlasPrefix, Kind::SpriteAtlas},
        {"Scene/SceneBg/", Kind::ObjectTemplate},
        {"BasicWidget/", Kind::ObjectTemplate},
        {"AssetShell/", Kind::Data},
        {"Effect/NormalEffect/", Kind::ObjectTemplate},
        {"Effect/AttackEffect/", Kind::ObjectTemplate},
        {"GameLogic/SkillLogic/", Kind::ObjectTemplate},
        {"Scene/Scene/", Kind::Scene},
        {AssetConst::InjectAssemblyPrefix, Kind::Data},
        {"UI/UIEft", Kind::ObjectTemplate}, // the tag follows without a slash
    }};
    // The checked access makes ACT_Unknown throw, since its value equals the table's size. Callers
    // that must not throw test for it first.
    return categories.at(static_cast<size_t>(category));
}

// Gives the functions that return a reference an empty string that outlives the call.
const std::string& NoSignature() {
    static const std::string none;
    return none;
}

// Looks the key up without allocating, unless it is new.
template <class Map>
auto& EntryOf(Map& map, std::string_view key) {
    const auto found = map.find(key);
    // A new key gets a default value, which is an empty inner map or an empty signature.
    return found != map.end() ? found->second : map[std::string(key)];
}

std::unordered_set<std::string>& Inventory() {
    static std::unordered_set<std::string> signatures;
    return signatures;
}

// Letters and digits of any script, and the underscore, by the C library's Unicode tables and whatever the user's
// locale.
bool IsWordCharacter(char32_t c) {
    if (c < 0x80)
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
    // Created once and kept. If the system lacks this locale the pointer is null, and only the
    // ASCII characters accepted above count as word characters.
    static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return unicode && iswalnum_l(c, unicode);
}

struct WordTail {
    size_t length = 0; // word characters at the end of the text
    bool whole = true; // the text holds nothing else
};

// Walks forward by whole characters, so the length counts characters and not bytes. Any other
// character resets the count and clears `whole` for good: "ab-cde" gives 3 and false, while an
// empty text gives 0 and true.
WordTail WordTailOf(std::string_view text) {
    WordTail tail;
    for (size_t position = 0; position < text.size();)
        tail =
            IsWordCharacter(NextCharacter(text, position)) ? WordTail{tail.length + 1, tail.whole} : WordTail{0, false};
    return tail;
}

// The bracketed name must consist of 3 to 99 word characters and nothing else. The part before the
// bracket only has to end in at least 3 of them, so "Hero[icon_01]" passes with 4 and 7, and
// "a-b[icon]" fails because its tail is 1.
bool IsSpriteDesc(std::string_view text) {
    constexpr size_t Shortest = 3;
    constexpr size_t Longest = 99;
    const size_t open = text.rfind('[');
    if (open == text.npos || !text.ends_with(']'))
        return false;
    // The text ends with ']' here, so the '[' lies at least one place before it and the
    // subtraction cannot wrap below zero.
    const WordTail name = WordTailOf(text.substr(open + 1, text.size() - open - 2));
    return name.whole && name.length >= Shortest && name.length <= Longest &&
           WordTailOf(text.substr(0, open)).length >= Shortest;
}

} // namespace

std::string_view AssetConst::AssetCategoryPrefixToken(AssetCategoryTag category) {
    return CategoryOf(category).prefix;
}

Kind AssetConst::AssetFileKind(AssetCategoryTag category) {
    return CategoryOf(category).kind;
}

// Textures and atlases share one template, scenes have their own, and the remaining kinds take the
// standard one.
std::string_view AssetConst::AssetGroupSchemaTag(AssetCategoryTag category) {
    const Kind kind = AssetFileKind(category);
    if (kind == Kind::Texture || kind == Kind::SpriteAtlas)
        return "SeparatePackGroupTemplate";
    return kind == Kind::Scene ? "SceneGroupTemplate" : "StdGroupTemplate";
}

bool AssetAuxKit::AssetStrArgIsIllegal(std::string_view text) {
    return IsBlank(text);
}

bool AssetAuxKit::AssetCategoryArgIsIllegal(AssetCategoryTag category) {
    return category == AssetCategoryTag::ACT_Unknown;
}

bool AssetAuxKit::AssetIsGoType(AssetCategoryTag category) {
    // The test for ACT_Unknown must come first, because CategoryOf throws for it.
    return !AssetCategoryArgIsIllegal(category) && CategoryOf(category).kind == Kind::ObjectTemplate;
}

std::string AssetAuxKit::CategoryFolder(AssetCategoryTag category) {
    return AssetCategoryArgIsIllegal(category)
               ? ""
               : Format("{0}{1}", AssetConst::AssetLocationPath, CategoryOf(category).prefix);
}

std::string AssetAuxKit::CategoryProjectFolder(AssetCategoryTag category) {
    return AssetCategoryArgIsIllegal(category) ? "" : "Assets/" + CategoryFolder(category);
}

std::string AssetAuxKit::BootScenePath() {
    return CategoryFolder(AssetCategoryTag::ACT_Scene) + AssetConst::GameBootUpSceneMainName;
}

std::string AssetAuxKit::BootSceneProjectPath() {
    // Gives "Assets/AssetWorkSpace/Asset#DR/Scene/Scene/GameBootUp.yaml".
    return "Assets" + BootScenePath() + ".yaml";
}

bool AssetSignatureAuxKit::ConfirmAssetInfo(AssetCategoryTag category, std::string_view tag) {
    return !AssetAuxKit::AssetCategoryArgIsIllegal(category) && !IsBlank(tag);
}

// The cache is keyed by prefix, then by tag. Nodes of a std::map do not move, so a returned
// reference stays valid while later calls add entries. Prefix "UI/UIView/" with tag "Home" gives
// "++/UI/UIView/Home".
const std::string& AssetSignatureAuxKit::TryObtainAssetSignature(std::string_view prefix, std::string_view tag) {
    static std::map<std::string, std::map<std::string, std::string, std::less<>>, std::less<>> signatures;
    if (IsBlank(prefix) || IsBlank(tag))
        return NoSignature();
    std::string& signature = EntryOf(EntryOf(signatures, prefix), tag);
    // Empty means newly added: a finished signature holds at least "++/", so it is never appended
    // to twice.
    if (signature.empty())
        signature.append(AssetConst::AssetSignaturePrefixTag).append(prefix).append(tag);
    return signature;
}

const std::string& AssetSignatureAuxKit::TryObtainAssetSignature(AssetCategoryTag category, std::string_view tag) {
    return ConfirmAssetInfo(category, tag) ? TryObtainAssetSignature(CategoryOf(category).prefix, tag) : NoSignature();
}

bool AssetSignatureDepot::MatchAssetPrefix(std::string_view text) {
    // The bare prefix names no asset, so the text must be longer than it.
    return text.size() > AssetConst::AssetSignaturePrefixTag.size() &&
           text.starts_with(AssetConst::AssetSignaturePrefixTag);
}

// May run again: the set ignores keys it already holds. It only adds, so a key that has left the
// catalog still counts as existing.
void AssetSignatureDepot::SniffAaLocalAsset() {
    for (const std::string& key : Catalog::Keys())
        if (MatchAssetPrefix(key))
            Inventory().insert(key);
}

bool AssetSignatureDepot::AssetExists(const std::string& signature) {
    return Inventory().contains(signature);
}

bool AssetSignatureDepot::AssetExists(AssetCategoryTag category, std::string_view tag) {
    // Bad arguments yield the empty signature, which is never in the inventory, so the answer is
    // false and nothing throws.
    return AssetExists(AssetSignatureAuxKit::TryObtainAssetSignature(category, tag));
}

bool SpriteAtlasAux::FetchAtlasTagAndSpriteName(std::string_view spriteDesc, std::string& atlasTag,
                                                std::string& spriteName) {
    // Both outputs are cleared before the text is read, so `spriteDesc` must not be a view into
    // either of them.
    atlasTag.clear();
    spriteName.clear();
    if (spriteDesc.empty()) {
        Log::Error("[FetchAtlasTagAndSpriteName Error][Sprite Desc Is Empty]");
        return false;
    }
    if (!IsSpriteDesc(spriteDesc)) {
        Log::Error("[FetchAtlasTagAndSpriteName Error][Sprite Desc NOT Legal]"
                   "[Legal Text: AtlasTag[SpriteName] ][SpriteDesc: {0} ]",
                   spriteDesc);
        return false;
    }
    atlasTag = spriteDesc.substr(0, spriteDesc.rfind('['));
    spriteName = spriteDesc.substr(spriteDesc.find('[') + 1);
    // Drops the closing bracket, which IsSpriteDesc has confirmed is the last character.
    spriteName.pop_back();
    return true;
}

} // namespace DiroDA
