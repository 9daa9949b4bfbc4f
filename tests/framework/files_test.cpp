#include "engine/core/files.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "framework/dormant/files/asset_file_op_tool_kit.h"
#include "framework/dormant/files/digests.h"
#include "framework/dormant/files/file_utility.h"
#include "framework/dormant/files/zip_archiver.h"
#include "framework/dormant/log/log_tool_kit.h"
#include "framework/dormant/snap_tools/snap_cipher.h"
#include "framework/kit/log/engine_event_monitor.h"
#include "framework/kit/packed/crypto.h"
#include "framework/kit/packed/packed_data.h"

#include "trace.h"

namespace DiroDA {
namespace {

namespace fs = std::filesystem;
using namespace Hollowmere::Nivo;
using Convert = ByteArrayConvertKit;
using Cryptography::RC4Crypto;
using engine::ReadFile;
using engine::WriteFile;
using support::TookFailure;
using testing::ElementsAre;

struct Files : testing::Test {
    support::TempFolder folder;
};

TEST(Cipher, MatchesThePublishedVector) {
    // RFC 6229, the 64-bit key 01 02 ... 08, which these four characters are in UTF-16LE.
    const Bytes stream = RC4Crypto::RC4().EncryptEx(Bytes(16), "\u0201\u0403\u0605\u0807");
    EXPECT_EQ(Convert::byteArrayToHexString(stream), "97 AB 8A 1B F0 AF B9 61 32 F2 F6 72 58 DA 15 A8");
    EXPECT_THROW(RC4Crypto::RC4().EncryptEx(stream, ""), std::invalid_argument);
}

TEST(Cipher, TextFormsRoundTripAndRefuseBadDigits) {
    const RC4Crypto& cipher = RC4Crypto::RC4();
    for (const auto mode : {RC4Crypto::EncoderMode::Base64Encoder, RC4Crypto::EncoderMode::HexEncoder})
        EXPECT_EQ(cipher.Decrypt(cipher.Encrypt("né", "key", mode), "key", mode), "né");
    for (const char* hex : {"", "A", "0a", "0:", "/0"})
        EXPECT_FALSE(RC4Crypto::HexToByte(hex)) << hex;
    EXPECT_THAT(Convert::hexStringToByteArray("0a  ff 00 "), ElementsAre(10, 255, 0));
    EXPECT_EQ(Convert::byteArrayToBinString(Bytes{5, 128}), "101 10000000");
    for (const char* text : {"100", "-1", "0G"})
        EXPECT_THROW(Convert::hexStringToByteArray(text), std::invalid_argument) << text;
    EXPECT_EQ(SnapTools::Decrypt(*SnapTools::Encrypt("secret", "12345678"), "12345678 and more"), "secret");
    EXPECT_FALSE(SnapTools::Encrypt("secret", "short"));
    EXPECT_EQ(TookFailure("shorter"), 1);
}

TEST_F(Files, APackedAssetOpensWithTheBZip2CommandAndFailsWhenDamaged) {
    const std::string payload = std::string(20000, 'x') + "end";
    WriteFile(folder / "table", payload);
    BlobStream::SetDataEncPassWord("one");
    BlobStream blob;
    blob.PackDataFromFile(folder / "table");
    EXPECT_EQ(blob.UnPackData(), Convert::stringToByteArray(payload));

    const Bytes packed = *blob.Datas;
    WriteFile(folder / "copy.bz2", Convert::byteArrayToString(RC4Crypto::RC4().DecryptEx(packed, "one")));
    ASSERT_EQ(std::system(("bzip2 -d '" + (folder / "copy.bz2").string() + "'").c_str()), 0);
    EXPECT_EQ(ReadFile(folder / "copy"), payload);

    blob.Datas->pop_back();
    EXPECT_FALSE(blob.UnPackData());
    blob.Datas = packed;
    blob.Datas->at(packed.size() / 2) ^= 1;
    EXPECT_FALSE(blob.UnPackData());
    AssemblyStream::SetDataEncPassWord("another");
    EXPECT_FALSE(AssemblyStream(packed).UnPackData());
    EXPECT_EQ(TookFailure("[StreamData.UnPackData Error][Decompress Data Exception]"), 3);
    EXPECT_EQ(TookFailure("BZip2"), 3);
    blob.Dispose();
    EXPECT_FALSE(blob.UnPackData());
    EXPECT_EQ(TookFailure("Source Data Is Empty"), 1);
}

TEST_F(Files, ListingsAreFilteredAndSorted) {
    for (const char* name : {"log_2.txt", "log_1.txt", "sub/log_0", "other.txt", ".log"})
        WriteFile(folder / name, "");
    EXPECT_THAT(FileOpToolKit::GetFilesInTgtPath(folder.Path(), {"tx"}, {" ", "log"}),
                ElementsAre(folder / "log_1.txt", folder / "log_2.txt"));
    EXPECT_THAT(FileOpToolKit::GetFilesInTgtPathWithFilePathKey(folder.Path(), {"\\sub"}),
                ElementsAre(folder / "sub/log_0"));
    EXPECT_THAT(FileOpToolKit::GetFilesInTgtPath(folder / "missing"), ElementsAre());
    EXPECT_THAT(FileOpToolKit::GetFilesInTgtPathWithExt(folder.Path(), {"log"}), ElementsAre(folder / ".log"));
    EXPECT_THAT(FileOpToolKit::GetFilesInTgtPathWithFileNameKey(folder.Path(), {"log"}),
                ElementsAre(folder / "log_1.txt", folder / "log_2.txt", folder / "sub/log_0"));

    std::vector<std::string> found;
    EXPECT_TRUE(FileUtility::GetAllFilesInDir(folder.Path(), "*.*", found));
    EXPECT_EQ(found, FileOpToolKit::GetFilesInTgtPath(folder.Path()));
    found.clear();
    EXPECT_TRUE(FileUtility::GetAllFilesInDir(folder.Path(), "l*.txt", found));
    EXPECT_THAT(found, ElementsAre(folder / "log_1.txt", folder / "log_2.txt"));
}

TEST_F(Files, CopyingAndWritingLoseNothing) {
    WriteFile(folder / "from/sub/a", "new");
    WriteFile(folder / "from/b.PNG", "");
    WriteFile(folder / "from/c.txt", "");
    WriteFile(folder / "from/.txt", "");
    WriteFile(folder / "to/sub/a", "a long old text");
    FileUtility::DirectoryCopyWithSuffix(folder / "from", folder / "to", {".png"}, false);
    EXPECT_THAT(engine::ListFiles(folder / "to"), ElementsAre(folder / "to/b.PNG", folder / "to/sub/a"));
    EXPECT_FALSE(FileUtility::CopyFile(folder / "missing", folder / "to/sub/a"));
    EXPECT_EQ(TookFailure("ReadAllBytes"), 1);
    EXPECT_EQ(FileUtility::ReadText(folder / "to/sub/a"), "a long old text");
    EXPECT_FALSE(FileUtility::CopyFile(folder / "to/sub/a", folder / "missing/a"));

    EXPECT_TRUE(FileUtility::WriteText(folder / "to/sub/a", "abc"));
    EXPECT_EQ(FileUtility::LoadFileWithWWW("file://" + (folder / "to/sub/a").string()), (Bytes{'a', 'b', 'c'}));
    EXPECT_EQ(FileUtility::MD5(folder / "to/sub/a"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(MD5Utility::MD5("abc"), MD5Utility::MD5(*RC4Crypto::HexToByte("900150983CD24FB0D6963F7D28E17F72")));

    FileUtility::DirectoryMove(folder / "from", folder / "to");
    EXPECT_EQ(ReadFile(folder / "to/sub/a"), "new");
    EXPECT_THAT(engine::ListFiles(folder / "from"), ElementsAre());
}

TEST_F(Files, AFolderIsNotMovedOrCopiedIntoItself) {
    WriteFile(folder / "from/a", "kept");
    FileUtility::DirectoryMove(folder / "from", folder / "from/inner");
    FileUtility::DirectoryMove(folder / "from", folder / "from/");
    FileUtility::DirectoryCopy(folder / "from", folder / "other/../from/inner", true);
    EXPECT_EQ(TookFailure("into itself"), 3);
    FileUtility::DirectoryMove(folder / "from", folder / "from2");
    EXPECT_THAT(engine::ListFiles(folder.Path()), ElementsAre(folder / "from2/a"));

    WriteFile(folder / "a/b/b/deep", "kept");
    FileUtility::DirectoryMove(folder / "a/b", folder / "a");
    EXPECT_EQ(TookFailure("into itself"), 1);
    FileUtility::DirectoryMove(folder / "a/b", folder.Path());
    EXPECT_THAT(engine::ListFiles(folder.Path()), ElementsAre(folder / "b/deep", folder / "from2/a"));
}

TEST(FileStamps, GiveTheDigestAndCreationTimeOfAFileThatExists) {
    const support::TempFolder folder;
    const std::string file = folder / "abc.txt";
    EXPECT_EQ(StudioUtils::CalculateFileMd5(file) + StudioUtils::GetFileCreationTime(file), "");
    WriteFile(file, "abc");
    EXPECT_EQ(StudioUtils::CalculateFileMd5(file), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_THAT(StudioUtils::GetFileCreationTime(file), testing::MatchesRegex(R"(2[0-9]{3}(\.[0-9]{2}){5})"));
    EXPECT_THAT(StudioUtils::TimeMark(), testing::MatchesRegex(R"(--\[ [0-9]+\.[0-9]{4} \| [0-9]+ \]--)"));
}

TEST(Paths, AreTakenApartAndConverted) {
    EXPECT_EQ(FileUtility::GetFileName("a.b/c", false), "c");
    EXPECT_EQ(FileUtility::GetFileName("a\\c.d.e", false), "c.d");
    EXPECT_EQ(FileUtility::TrimPlatformFilePrefix("FILE://x"), "x");
    const std::string absolute = FileUtility::AssetPathToAbsPath("/Assets\\art/a.png");
    EXPECT_TRUE(AssetFileOpToolKit::IsAssetDatabasePath(absolute));
    EXPECT_EQ(FileUtility::AbsPathToAssetPath(absolute), "Assets/art/a.png");
    EXPECT_EQ(FileUtility::FormatAssetPath(absolute), "Assets/art/a.png");
    EXPECT_EQ(FileUtility::FormatAssetPath("x/y"), "");
    EXPECT_FALSE(FileUtility::AssetExists("a"));
    EXPECT_EQ(AssetFileInfo(absolute).AssetPathInAssetDatabase, "Assets/art/a.png");
    const AssetFileInfo dotted(FileUtility::AssetPathToAbsPath("Assets/art/.png"));
    EXPECT_EQ(dotted.AssetFileNameWithoutFileExt + "|" + dotted.AssetFileExt, "|.png");
}

bool Unzipped() {
    return support::RunUntil([] { return !ZipArchiver::instance()->isUnZipping(); }) &&
           ZipArchiver::instance()->isSuccess();
}

TEST_F(Files, ZipArchivesUnpackOnlyInsideTheTargetAndAdmitFailure) {
    WriteFile(folder / "in/___a.txt", "first");
    WriteFile(folder / "in/b.txt", "second");
    WriteFile(folder / "in/c.png", "");
    const fs::path zip = folder / "all.zip";
    ZipArchiver::CreateZipFile(folder / "in", zip, {".txt"});
    const Ref<ZipArchiver> archiver = ZipArchiver::instance();

    archiver->UnZipFile(folder / "out", zip);
    EXPECT_TRUE(Unzipped());
    EXPECT_EQ(archiver->unzipDescription(), "解压文件中...100.0%");
    EXPECT_THAT(engine::ListFiles(folder / "out"), ElementsAre(folder / "out/___a.txt", folder / "out/b.txt"));
    archiver->UnSpecialZipFile(folder / "one/renamed", zip, "b.txt");
    EXPECT_TRUE(Unzipped());
    EXPECT_EQ(ReadFile(folder / "one/renamed"), "second");
    archiver->UnSpecialZipFile(folder / "one/renamed", zip, "c.png");
    EXPECT_FALSE(Unzipped());

    archiver->UnZipFile(folder / "out", Convert::stringToByteArray(engine::ReplaceAll(ReadFile(zip), "___a", "../a")));
    EXPECT_FALSE(Unzipped());
    EXPECT_FALSE(fs::exists(folder / "a.txt"));
    EXPECT_EQ(TookFailure("leaves the target folder"), 1);
    archiver->UnZipFile(folder / "out", Bytes(64, 1));
    EXPECT_FALSE(Unzipped());
    EXPECT_EQ(TookFailure("cannot be opened"), 1);
}

TEST_F(Files, NothingToPackMakesAnEmptyArchiveAndAFolderIsNoArchive) {
    const fs::path zip = folder / "all.zip";
    WriteFile(zip, "an older archive");
    ZipArchiver::CreateZipFile(folder.Path(), zip, {".txt"});
    ZipArchiver::instance()->UnZipFile(folder / "out", zip);
    EXPECT_TRUE(Unzipped());
    EXPECT_THAT(engine::ListFiles(folder.Path()), ElementsAre(zip));

    ZipArchiver::instance()->UnZipFile(folder / "out", folder.Path());
    EXPECT_EQ(TookFailure("Invalid source file to unzip"), 1);
}

TEST(RuntimeLog, WritesInBatchesAndWhenTheProcessMayEnd) {
    LogKitEngineEventMonitor::BootUp();
    LogToolKit log("battle", "trace", false);
    const std::string path = log.LogFileFullPath();
    const auto lines = [&] { return std::ranges::count(ReadFile(path), '\n'); };
    log.BeginMonitorEngineEvent();
    for (int i = 0; i < 28; ++i)
        log.WriteLogLine("line");
    EXPECT_EQ(lines(), 28);
    engine::Application::SetPaused(true);
    EXPECT_EQ(lines(), 29);
    log.WriteLogLine("line");
    engine::Application::SetPaused(false);
    EXPECT_EQ(lines(), 29);

    log.BeginLine("a");
    log.AppendText("b", ",");
    log.Dispose();
    log.WriteLogLine("late");
    EXPECT_THAT(ReadFile(path), testing::ContainsRegex("-- \\[0029\\]\\[[0-9.]{8}\\] :: ab,\n$"));
}

} // namespace
} // namespace DiroDA
