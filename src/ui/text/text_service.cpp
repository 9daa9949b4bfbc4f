/*
 * Loads the dialogue pieces of one region and builds from their rows a dictionary from key to
 * text, out of which the display strings are joined. A lookup loads nothing by itself: a key that
 * is not in the dictionary gives a visible placeholder and an error line that names the pieces
 * last asked for.
 */
#include "ui/text/text_service.h"

#include "data/rows/dialogue_data.h"
#include "data/tables/game_data_manager.h"
#include "engine/core/text.h"

namespace DiroDA {
namespace {

constexpr std::string_view PieceBaseNames[] = {"Dialogue", "DescriptionDialogue"};

struct Texts {
    std::unordered_map<int32_t, std::string> byKey;
    // The names of the loaded pieces, for error lines.
    std::string logText;
};

Texts& TheTexts() {
    static Texts texts;
    return texts;
}

} // namespace

void UiTokenTextSvr::ReqLoadUiKetTextContent(const std::string& regionSuffix) {
    std::vector<std::string> pieces;
    // The suffix "TW" gives the pieces "DialogueTW" and "DescriptionDialogueTW".
    for (const std::string_view baseName : PieceBaseNames)
        pieces.push_back(std::string(baseName) + regionSuffix);
    TheTexts().logText = "." + engine::Join(pieces, ".");

    // All pieces are checked before the table is reset, so a missing one leaves the earlier rows
    // and dictionary in use.
    for (const std::string& piece : pieces) {
        if (!AssetSignatureDepot::AssetExists(GameDataManager::GameDbAssetActTag, piece)) {
            Log::Error("[UiTokenText Error][Text Lib NOT Exist][TextLib: {0} ]", piece);
            return;
        }
    }
    Dialogue::Db().ResetDb();
    GameDataManager::ReqBootUpDb<Dialogue>(pieces);
    ReadyUiKeyTextRepo();
}

void UiTokenTextSvr::ReadyUiKeyTextRepo() {
    Erase();
    // A blank row is left out, so its key counts as missing. Of several rows with the same key the
    // first one stays, as emplace does not replace.
    for (const Dialogue* row : Dialogue::GetAllData())
        if (!engine::IsBlank(row->DialogueContent))
            TheTexts().byKey.emplace(row->Key, row->DialogueContent);
}

void UiTokenTextSvr::Erase() {
    TheTexts().byKey.clear();
}

bool UiTokenTextSvr::HasTextKey(int32_t key) {
    return TheTexts().byKey.contains(key);
}

std::string UiTokenTextSvr::ImpTryGetTokenText(int32_t key) {
    if (HasTextKey(key))
        return TheTexts().byKey.at(key);
    const std::string missing = Format("*{0}*", key);
    Log::Error("[Text Token NOT Exist][Token: {0} ][Dialogue: {1} ]", missing, TheTexts().logText);
    return missing;
}

std::string UiTokenTextSvr::TryGenText(std::span<const Arg> args) {
    if (args.empty())
        Log::Error("[Gen Text Exception][Text Args Set Is NULL! ][Dialogue: {0} ]", TheTexts().logText);
    std::string text;
    // An argument that is empty or of another type is logged and adds nothing, and the rest are
    // still joined.
    for (size_t i = 0; i < args.size(); ++i)
        if (const auto key = args[i].Get<int32_t>())
            text += ImpTryGetTokenText(*key);
        else if (const auto literal = args[i].Get<std::string>())
            text += *literal;
        else
            Log::Error("[Gen Text Exception][{0}! ][ArgIdx: {1} ][Dialogue: {2} ]",
                       args[i].HasValue() ? "Arg Type NOT Int Or String" : "Text Arg Is NULL", i, TheTexts().logText);
    return text;
}

std::string UiTokenTextSvr::GenPercentText(float value) {
    return Format("{0:0.##}%", value);
}

UiTokenTextSvr::TimeText UiTokenTextSvr::GenTimeText(int64_t seconds) {
    // 3725 seconds give "01", "02" and "05". Days are not split off, so 360000 seconds give "100"
    // hours.
    return {ToText(seconds / 3600, "D2"), ToText(seconds % 3600 / 60, "D2"), ToText(seconds % 60, "D2")};
}

} // namespace DiroDA
