/*
 * Checks the player's save text in both directions. On the way out a player becomes a JSON
 * document, which is compressed with bzip2, encrypted with RC4 and written as hex pairs;
 * DecodeIndependently undoes this with the libraries alone, while UnPack goes back through the
 * game's router. The router keeps its request and result in static state and works on worker
 * threads, so each request is followed by a wait before the result is taken. Fixtures pin one
 * known save. The macro has to come before the OpenSSL headers, which otherwise warn about RC4.
 */
#define OPENSSL_SUPPRESS_DEPRECATED

#include "engine/core/files.h"
#include "engine/device/store/key_value_store.h"
#include "engine/device/wall_clock.h"
#include "engine/device/workers.h"
#include "player/archive/archive_processor_router.h"
#include "support/player_test.h"

#include <bzlib.h>
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>
#include <openssl/rc4.h>

#include <random>
#include <sstream>

namespace DiroDA {
namespace {

using namespace support;
using Json = nlohmann::ordered_json;
using Router = ArchiveProcessorRouter;

// Trimming drops a line end at the close of the fixture, which would spoil the exact comparisons.
std::string Fixture(const char* name) {
    return std::string(engine::Trim(engine::ReadFile(SourceFolder() / "tests/player/fixtures" / name)));
}

std::string DocumentOf(const LocalPlayerPropertyData& player) {
    return PlayerPropertyPackDataJsonKit::PackFrontEndPropertyData(player).ToJson();
}

// Null when the codec reports a failure.
std::shared_ptr<LocalPlayerPropertyData> UnPack(const std::string& archiveText) {
    // The request is handled by workers, so the result may be taken only after FinishAll has
    // returned.
    Router::ReqUnPackLocalPlayerPropertyDataFromPlayerArchive(archiveText);
    engine::Workers::FinishAll();
    const auto player = Router::AcquirePropertyDataFromUnPacker();
    // Checked on every call: the reported stage and the returned pointer must tell the same story.
    EXPECT_EQ(Router::UnPackTaskStage(),
              player ? UnPackArchiveStageTag::UnPackSuccess : UnPackArchiveStageTag::UnPackFailed);
    return player;
}

// Wraps any text in correct outer layers, so that a refusal can come only from the reading of the
// document itself.
std::shared_ptr<LocalPlayerPropertyData> UnPackDocument(const std::string& jsonText) {
    return UnPack(PropertyDataProcessorBasal().ToArchiveText(jsonText));
}

// Shares no code with the game's codec.
Json DecodeIndependently(const std::string& archiveText) {
    std::vector<unsigned char> bytes;
    std::istringstream pairs(archiveText);
    // The stream skips the spaces and reads one hex number a time, so "4E 6F" gives 78 and 111. It
    // stops at the end or at the first thing that is not hex.
    for (unsigned byte = 0; pairs >> std::hex >> byte;)
        bytes.push_back(byte);
    const Json settings = Json::parse(engine::ReadFile(SourceFolder() / "config/settings.json"));
    std::vector<unsigned char> key;
    // Each letter of the password gives two key bytes, the letter and a zero, so "ab" becomes 97,
    // 0, 98, 0. This matches two-byte little-endian text as long as the password is plain ASCII.
    for (const char letter : settings.at("archive_password").get<std::string>())
        key.insert(key.end(), {static_cast<unsigned char>(letter), 0});
    RC4_KEY cipher;
    RC4_set_key(&cipher, key.size(), key.data());
    // RC4 is its own inverse and may work in place, so the same buffer is input and output.
    RC4(&cipher, bytes.size(), bytes.data(), bytes.data());

    std::string text(1 << 16, '\0');
    // Holds the capacity going in and the real length coming out. A document of more than 65536
    // bytes would make the call fail rather than be cut short.
    unsigned length = text.size();
    EXPECT_EQ(
        BZ2_bzBuffToBuffDecompress(text.data(), &length, reinterpret_cast<char*>(bytes.data()), bytes.size(), 0, 0),
        BZ_OK);
    return Json::parse(text.substr(0, length));
}

TEST(Archive, ThePinnedSaveIsStillReadAndIsSavedAgainUnchanged) {
    const TempFolder folder;
    copy_file(SourceFolder() / "tests/player/fixtures/pinned_store.db", folder / "store.db");
    engine::KeyValueStore::Open(folder.Path());
    // Read before any login, so this shows that the store's own file format is still understood.
    EXPECT_EQ(engine::KeyValueStore::GetString(Fixture("pinned_key.txt")), Fixture("pinned_archive.txt"));

    // Its values are invented to tell the fields apart, which a login would refuse; a save cycle reads it as it is.
    LogIn([](auto&) {});
    // The login has stored a new player under this key, so the pinned text is put back before the
    // save cycle.
    ASSERT_TRUE(engine::KeyValueStore::SetString(Fixture("pinned_key.txt"), Fixture("pinned_archive.txt")));
    ChangePlayer([](auto&) {});
    EXPECT_EQ(DocumentOf(Player()), Fixture("pinned_document.json"));
    // Read straight from the player, without the packing that the document comparison goes
    // through.
    EXPECT_EQ(Player().ExpeditionCultivateModel.Value->GlodEntryLv, 3);
    EXPECT_EQ(StoredArchive(), Fixture("pinned_archive.txt"));
}

TEST(Archive, ANewPlayersTextDecodesWithOtherToolsKeyForKey) {
    // The clock is set before the login because the new document holds dates: the refresh mark
    // expected below is the end of 3 February, day 31 + 3 = 34 of the year.
    engine::WallClock::Set({2027, 2, 3, 10});
    LogIn();
    EXPECT_THAT(StoredArchive(), testing::MatchesRegex("[0-9A-F]{2}( [0-9A-F]{2})*"));

    Json document = DecodeIndependently(StoredArchive());
    const std::vector pets{101101401, 101101001, 101102801, 101100601};
    ASSERT_EQ(document["OwnPets"].size(), 4u);
    for (std::size_t i = 0; i < pets.size(); ++i) {
        const Json& pet = document["OwnPets"][i];
        // Rank is copied from the pet under test, so its value is left open, but the key has to
        // exist.
        EXPECT_EQ(pet, (Json{{"PetInstanceId", pets[i]},
                             {"PetTemplateId", pets[i]},
                             {"Rank", pet.at("Rank")},
                             {"Star", 1},
                             {"Level", 1}}));
    }
    ASSERT_EQ(document["PetTeamInfoSet"].size(), 5u);
    for (int i = 0; i < 5; ++i) {
        const Json& team = document["PetTeamInfoSet"][i];
        // A team may begin with any of the four pets and then goes round the list: from index 2
        // the slots hold pets 2, 3, 0 and 1. A red pet that is not in the list gives index 4,
        // which wraps to 0, and the comparison fails.
        const auto first = std::ranges::find(pets, team.at("PetInstId_Red").get<int>()) - pets.begin();
        // The first scheme is the selected one and the last is locked.
        Json expected{{"TeamSchemeId", i}, {"TeamSchemeBeSlt", i == 0 ? 1 : 0}, {"TeamIsLocked", i == 4 ? 1 : 0}};
        for (const std::string kind : {"Pet", "Equip"})
            for (auto next = first; const char* colour : {"Red", "Green", "Blue", "Yellow"})
                expected[kind + "InstId_" + colour] = kind == "Pet" ? pets[next++ % 4] : 0;
        EXPECT_EQ(team, expected);
    }

    // The two lists were checked above and are replaced in place, which keeps their position among
    // the keys.
    document["OwnPets"] = document["PetTeamInfoSet"] = "checked";
    // Parsing and dumping the literal removes its layout but keeps the order of the keys and the
    // form of the numbers, so a changed order or a 2 in place of 2.0 is noticed.
    EXPECT_EQ(document.dump(), Json::parse(R"({
        "NickName": "新手", "AvatarId": 10, "OwnItem": [], "PlayerEquipmentSet": [],
        "OwnPets": "checked", "PetTeamInfoSet": "checked",
        "NextPushStage": {"StageMainTag": 1, "StageSubTag": 1, "StageDifficultyTag": 1, "GoldStageLevel": 0},
        "PlayerCombatData": {"SkinId": 10700001, "Level": 1},
        "OwnCurrencySet": [{"CurrencyId": 900300001, "CurrencyAmount": 2.0, "DisableOutput": 0}],
        "GachaRecord": [], "ShopItemBuyCountRecordSet": [],
        "BattleProperty": {"HpLevel": 0, "HpRegenLevel": 0, "AtkLevel": 0, "SpdLevel": 0, "CritLevel": 0,
            "CritDmgLevel": 0, "DmgIncreaseLevel": 0, "DmgDecreaseLevel": 0, "BlockSpdLevel": 0},
        "ExpeditionCultivateModel": {"Level": 1, "GlodEntryLv": 0, "DiamondEntryLv": 0, "WeaponEntryLv": 0,
            "PetEntryLv": 0},
        "ExpeditionMissionModel": {"MissionIsOpen": 0,
            "MissionEndTimeStamp": {"YearMark": 2010, "MonthMark": 3, "DayMark": 21, "HourMark": 0, "MinuteMark": 0,
                "SecondMark": 0, "DayOfYearMark": 80},
            "DailyTimesRemain": 3,
            "RefreshTimeMark": {"YearMark": 2027, "MonthMark": 2, "DayMark": 3, "HourMark": 23, "MinuteMark": 59,
                "SecondMark": 59, "DayOfYearMark": 34}},
        "NewbieLogin": {"Day1": 0, "Day2": 0, "Day3": 0,
            "LastLogin": {"YearMark": 2010, "MonthMark": 3, "DayMark": 21, "HourMark": 0, "MinuteMark": 0,
                "SecondMark": 0, "DayOfYearMark": 80}},
        "FirstCharge": 0, "Quest": {"Progress": 0, "QuestId": 1}, "PROPERTYVERSION": 10})")
                                   .dump());
}

TEST(Archive, MissingUnknownAndNullPartsOfADocumentAreTolerated) {
    PrepareLogin();
    // The unknown key is skipped, the null pet is dropped so that one of two remains, and a null
    // list or name does not stop the reading.
    const auto player = UnPackDocument(
        R"({"Later":[1],"OwnPets":[null,{"Level":7}],"GachaRecord":null,"NickName":null,"NewbieLogin":{}})");
    ASSERT_TRUE(player);
    ASSERT_EQ(player->OwnPets.Value.size(), 1u);
    EXPECT_EQ(player->OwnPets.Value[0].Level, 7);
    // An object absent from the document stays absent, and reaching into it throws. The same holds
    // one level down, where NewbieLogin is present but empty.
    EXPECT_ANY_THROW(player->Quest.Value->Progress = 1);
    EXPECT_ANY_THROW(player->NewbieLogin.Value->LastLogin->DayMark = 1);
}

TEST(Archive, RefusesWhatIsNoArchive) {
    PrepareLogin();
    // Covers a root that is no object, wrong types, and numbers just past their range: 2147483648
    // is one above the 32-bit maximum, 128 one above the 8-bit one, and 9223372036854775808 one
    // above the 64-bit one. 1e999 overflows a double, and the byte FF never occurs in UTF-8.
    for (const char* document :
         {"null", "[]", "7", "{", " ", R"({"AvatarId":null})", R"({"AvatarId":"1"})", R"({"AvatarId":1.5})",
          R"({"AvatarId":2147483648})", R"({"OwnPets":[{"Star":128}]})", R"({"OwnPets":{}})", R"({"Quest":[]})",
          R"({"OwnItem":[{"ItemCount":9223372036854775808}]})", R"({"OwnCurrencySet":[{"CurrencyAmount":1e999}]})",
          "{\"NickName\":\"\xFF\"}"}) {
        EXPECT_FALSE(UnPackDocument(document)) << document;
    }
    // Nesting this deep has to be refused before recursion uses up the stack.
    EXPECT_FALSE(UnPackDocument(R"({"OwnPets":)" + std::string(200'000, '[') + std::string(200'000, ']') + "}"));

    const std::string good = Fixture("pinned_archive.txt");
    // Lower case and extra spaces are accepted, so the refusals below are due to the changes made
    // there.
    EXPECT_TRUE(UnPack("  " + engine::ReplaceAll(engine::ToLower(good), " ", "  ") + " "));
    // In turn: no pairs at all, a number too large for a byte (hex 100 is 256), wrong separators,
    // a text without its last pair, and a sound archive made with another password.
    for (const std::string& text : {std::string(), std::string("  "), "100 " + good, engine::ReplaceAll(good, " ", ","),
                                    engine::ReplaceAll(good, " ", "\t"), good.substr(0, good.size() - 3),
                                    PropertyDataProcessorBasal("another password").ToArchiveText("{}")}) {
        EXPECT_FALSE(UnPack(text)) << text.substr(0, 20);
    }
}

TEST(Archive, MutatedArchivesLoadOrFailCleanlyAtEveryLayer) {
    PrepareLogin();
    // The standard fixes the sequence of this generator for a given seed, and the numbers are used
    // without library distributions, so a failing round comes back on every run.
    std::mt19937 random(7);
    const auto mutate = [&random](std::string text, std::string_view alphabet) {
        // One to three edits, each removing nothing or one character, or up to 59 in one case of
        // eight, and inserting one or none. An edit can thus change nothing, and an emptied text
        // ends the loop before the modulo by its size.
        for (int edits = 1 + random() % 3; edits > 0 && !text.empty(); --edits) {
            const std::size_t at = random() % text.size();
            // An empty alphabet stands for any byte value, as the encrypted layer needs.
            const char letter = alphabet.empty() ? static_cast<char>(random()) : alphabet[random() % alphabet.size()];
            const std::size_t removed = random() % 8 == 0 ? random() % 60 : random() % 2;
            text.replace(at, removed, random() % 2, letter);
        }
        return text;
    };
    const std::string archive = Fixture("pinned_archive.txt");
    const std::string document = Fixture("pinned_document.json");
    const std::string cipherText =
        ByteArrayConvertKit::byteArrayToString(PropertyDataProcessorBasal::UnPackHexText(archive));

    constexpr int Rounds = 300;
    int documentsLoaded = 0;
    for (int round = 0; round < Rounds; ++round) {
        // The outer layers carry a checksum, so what loads is never something else.
        const Bytes mutatedCipher = ByteArrayConvertKit::stringToByteArray(mutate(cipherText, {}));
        // The first text breaks the hex itself; the second is well-formed hex around damaged
        // bytes, so the damage reaches the layers beneath.
        for (const std::string& text :
             {mutate(archive, "0123456789ABCDEFx -"), PropertyDataProcessorBasal::PackHexText(mutatedCipher)}) {
            if (const auto player = UnPack(text))
                EXPECT_EQ(DocumentOf(*player), document);
        }
        if (const auto player = UnPackDocument(mutate(document, "0123456789-.eE\"\\{}[],:n\xE6"))) {
            ++documentsLoaded;
            // A changed document may well load as another player. What is asked is that writing
            // it, reading that and writing again gives the same text.
            EXPECT_EQ(PlayerPropertyPackData_Json::FromJson(DocumentOf(*player)).ToJson(), DocumentOf(*player));
        }
        TakeMessages();
    }
    // Both outcomes have to occur, or the rounds would have tried just one of the two paths.
    EXPECT_GT(documentsLoaded, 0);
    EXPECT_LT(documentsLoaded, Rounds);
}

} // namespace
} // namespace DiroDA
