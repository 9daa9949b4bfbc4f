// The kinds of asset in the catalog and how each is addressed. An asset's signature is "++/", its category's prefix and
// its tag; the inventory of the signatures that the catalog holds answers every test for existence.
#pragma once

#include "engine/core/records/enum_names.h"

#include <string>
#include <string_view>

namespace DiroDA {

ENGINE_ENUM(AssetCategoryTag, int16_t, ACT_VIB, ACT_EntityAvatar, ACT_UIView, ACT_DynamicUITemplate,
            ACT_UIDynamicTexture, ACT_SpriteAtlas, ACT_SceneBg, ACT_BasicWidget, ACT_AssetShell, ACT_StdEft, ACT_AtkEft,
            ACT_SkillLogic, ACT_Scene, ACT_InjectAssembly, ACT_UIEft, ACT_Unknown, ACT_Max = ACT_Unknown);

struct AssetConstStub {
    static constexpr std::string_view AssetSignaturePrefixTag = "++/";
    static constexpr std::string_view InjectAssemblyPrefix = "InjectAssembly/";
    static constexpr std::string_view SpriteAtlasPrefix = "UI/SpriteAtlas/";
    static constexpr std::string_view VibPrefix = "VIB/";
    static constexpr std::string_view AssemblyFileExt = ".dll";
    static constexpr std::string_view CategoryNameHead = "ACT_";
    static constexpr std::string_view LabelHead = "Lab_";
};

struct AssetConst : AssetConstStub {
    enum class FileKind { Data, ObjectTemplate, Texture, SpriteAtlas, Scene };

    static constexpr const char* GameBootUpSceneMainName = "GameBootUp";
    static constexpr const char* MainHomeBasalSceneName = "Scene_MainHome_Basal";
    static constexpr const char* BattleFieldBasalSceneName = "Scene_BattleField_Basal";
    static constexpr const char* AssetLocationPath = "/AssetWorkSpace/Asset#DR/";

    // These three throw for ACT_Unknown.
    static std::string_view AssetCategoryPrefixToken(AssetCategoryTag category);
    static FileKind AssetFileKind(AssetCategoryTag category);
    static std::string_view AssetGroupSchemaTag(AssetCategoryTag category);
};

struct AssetAuxKit {
    static bool AssetStrArgIsIllegal(std::string_view text);
    static bool AssetCategoryArgIsIllegal(AssetCategoryTag category);
    static bool AssetIsGoType(AssetCategoryTag category);

    // Paths for authoring tools, the second of each pair from the project's root. Empty for ACT_Unknown.
    static std::string CategoryFolder(AssetCategoryTag category);
    static std::string CategoryProjectFolder(AssetCategoryTag category);
    static std::string BootScenePath();
    static std::string BootSceneProjectPath();
};

struct AssetSignatureAuxKit {
    static bool ConfirmAssetInfo(AssetCategoryTag category, std::string_view tag);
    // Each signature is built once and kept for good. Empty when an argument is blank or ACT_Unknown.
    static const std::string& TryObtainAssetSignature(std::string_view prefix, std::string_view tag);
    static const std::string& TryObtainAssetSignature(AssetCategoryTag category, std::string_view tag);
};

struct AssetSignatureDepot {
    static bool MatchAssetPrefix(std::string_view text);
    // Adds the catalog's keys to the inventory, which is empty until then.
    static void SniffAaLocalAsset();
    static bool AssetExists(const std::string& signature);
    static bool AssetExists(AssetCategoryTag category, std::string_view tag);
    static bool AssetExists(std::string_view tag, AssetCategoryTag category) { return AssetExists(category, tag); }
};

struct SpriteAtlasAux {
    // Splits "AtlasTag[SpriteName]". Any other text is logged and leaves both parts empty.
    static bool FetchAtlasTagAndSpriteName(std::string_view spriteDesc, std::string& atlasTag, std::string& spriteName);
};

} // namespace DiroDA
