/*
 * Runs the download classes against a small HTTP server that lives on its own thread inside the
 * test process. A test starts the server, picks its behaviour through the path appended to url,
 * then compares files, callbacks and reported failures with what that behaviour allows.
 * Connections are handled strictly in turn, so a client that keeps one open holds up the next.
 * Tests declare the server before their other locals, so it outlives them.
 */
#include "engine/core/files.h"
#include "support/engine_test.h"
#include "system/dormant/net/http_download.h"
#include "system/dormant/net/load_tasks.h"

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <pugixml.hpp>
#include <sys/socket.h>
#include <unistd.h>

namespace DiroDA {
namespace {

// Each digit equals its own offset, so a resumed file shows exactly where the server's bytes
// begin.
const std::string Content = "0123456789";

// Serves Content on the loopback address, one request at a time. The path says how: /whole/... ignores ranges,
// /cut/... hangs up halfway, /absent/... is not found and /silent/... never answers.
class Server {
public:
    Server() {
        // The port stays zero, so the system picks a free one, and getsockname reads it back for
        // url.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        auto* generic = reinterpret_cast<sockaddr*>(&address);
        if (bind(socket_, generic, size) != 0 || listen(socket_, 4) != 0 || getsockname(socket_, generic, &size) != 0)
            throw std::runtime_error("cannot listen");
        url = Format("http://127.0.0.1:{0}/", ntohs(address.sin_port));
        thread_ = std::jthread([this] {
            for (int client; (client = accept(socket_, nullptr, nullptr)) >= 0; close(client))
                Answer(client);
        });
    }
    // Shutting the socket down makes the blocked accept fail, which ends the loop. Then thread_,
    // declared last and so destroyed first, can join; otherwise the join would wait for a
    // connection that never comes.
    ~Server() { shutdown(socket_, SHUT_RDWR); }

    std::string url;

private:
    static void Answer(int client) {
        std::string request(4096, '\0');
        // A failed read returns -1; clamping it yields an empty request instead of a huge size.
        request.resize(std::max<ssize_t>(0, read(client, request.data(), request.size())));
        const auto has = [&](const char* text) { return request.find(text) != request.npos; };
        if (has("/silent/")) {
            // Blocks until the client sends more or hangs up, and only then can the loop accept
            // another connection.
            std::ignore = read(client, request.data(), 1);
            return;
        }
        const bool partial = has("Range:") && !has("/whole/");
        // stoi stops at the dash, so "bytes=3-" gives 3 and the body "3456789". The offset may be
        // at most 10, where substr still returns an empty body.
        std::string body = Content.substr(partial ? std::stoi(request.substr(request.find("bytes=") + 6)) : 0);
        // Content-Length gives the full body size even when HEAD leaves the body out or /cut/
        // sends five bytes. A client of /cut/ can therefore tell that half is missing.
        const std::string reply = Format("HTTP/1.0 {0} X\r\nContent-Length: {1}\r\n\r\n{2}",
                                         has("/absent/") ? 404
                                         : partial       ? 206
                                                         : 200,
                                         body.size(), has("HEAD") ? "" : body.substr(0, has("/cut/") ? 5 : body.npos));
        // MSG_NOSIGNAL keeps a client that has already hung up from ending the test process with
        // SIGPIPE.
        send(client, reply.data(), reply.size(), MSG_NOSIGNAL);
    }

    int socket_ = socket(AF_INET, SOCK_STREAM, 0);
    std::jthread thread_;
};

// Whether the callback ran.
bool Download(const std::string& url, const std::filesystem::path& folder, const std::string& name) {
    // Declared before download and so destroyed after it, which keeps the callback's reference
    // valid for as long as the download exists.
    std::atomic<bool> called = false;
    HttpDownLoad download;
    download.DownLoad(url, folder, name, [&called] { called = true; });
    // Gives up after 20000 sleeps of one millisecond, about 20 seconds.
    for (int i = 0; i < 20000 && !called && download.status != DownLoadStatus::Exception; ++i)
        usleep(1000);
    return called;
}

TEST(HttpDownLoad, EndsWithTheWholeFileWhateverWasOnDisk) {
    const Server server;
    // Each case holds the path, the bytes already in f.tmp and the expected file. "abc3456789"
    // proves that the first three bytes were kept and only the rest fetched. When the range is
    // ignored, or the part is longer than the ten bytes on offer, the old bytes must go.
    const std::tuple<const char*, std::string, std::string> cases[] = {{"", "", Content},
                                                                       {"", "abc", "abc3456789"},
                                                                       {"whole/", "abc", Content},
                                                                       {"", "far too long to be a part", Content}};
    for (const auto& [path, onDisk, expected] : cases) {
        const support::TempFolder folder;
        engine::WriteFile(folder / "f.tmp", onDisk);
        ASSERT_TRUE(Download(server.url + path, folder.Path(), "f")) << onDisk;
        EXPECT_EQ(engine::ReadFile(folder / "f"), expected);
        EXPECT_EQ(HttpDownLoad().GetCurrentProgress(server.url, folder.Path(), "f"), 100);
    }
}

TEST(HttpDownLoad, AFailureDeliversNothingAndKeepsThePart) {
    const Server server;
    const support::TempFolder folder;
    EXPECT_FALSE(Download(server.url + "absent/", folder.Path(), "f"));
    HttpDownLoad asker;
    EXPECT_EQ(asker.GetCurrentProgress(server.url + "absent/", folder.Path(), "f"), 0);
    EXPECT_TRUE(asker.LastException());
    // A name that climbs out of its folder must fail, even though this one would land inside the
    // test's own folder.
    EXPECT_FALSE(Download(server.url, folder / "inner", "../f"));
    // Five of the ten bytes arrive and stay in f.tmp, hence the 50 percent below.
    EXPECT_FALSE(Download(server.url + "cut/", folder.Path(), "f"));
    EXPECT_THAT(engine::ListFiles(folder.Path()), testing::ElementsAre(folder / "f.tmp"));
    EXPECT_EQ(HttpDownLoad().GetCurrentProgress(server.url, folder.Path(), "f"), 50);
    EXPECT_EQ(support::TakeFailures().size(), 4u);
}

TEST(HttpDownLoad, DisposingDoesNotWaitForASilentServerToTimeOut) {
    const Server server;
    const support::TempFolder folder;
    HttpDownLoad download;
    download.DownLoad(server.url + "silent/", folder.Path(), "f", nullptr);
    download.Dispose();
    EXPECT_FALSE(download.LastException());
    // The server can answer this only once the silent connection is closed, so it also shows that
    // Dispose hung up.
    EXPECT_EQ(download.GetLength(server.url), std::ssize(Content));
}

TEST(WWWLoadTask, TellsSuccessFromErrorAndTimeOut) {
    const Server server;
    const auto task = SceneObject::Create()->AddComponent<WWWLoadTask>();
    std::string text;
    task->CompleteCallback = [&text](const WebRequest& request) { text = AsyncLoadBase::StringFromWwwOrHttp(request); };
    for (const std::string path : {"", "absent/", "silent/"}) {
        task->StartLoad(server.url + path);
        // usleep returns 0 on success, so the result rests on IsDone. The pause gives the server's
        // thread real time to answer; the silent path has no answer to wait for.
        ASSERT_TRUE(support::RunUntil([&] { return usleep(path == "silent/" ? 0 : 20000) == 0 && task->IsDone(); }));
        EXPECT_EQ(task->IsException(), !path.empty());
        // The first load leaves Content in text, so an empty text after "absent/" shows that the
        // callback runs for errors too.
        EXPECT_EQ(text, path.empty() ? Content : "");
    }
    EXPECT_EQ(task->ErrorMsg(), "连接超时");

    // A load gives way to the next, and a callback may start one.
    int answers = 0;
    task->CompleteCallback = [&](const WebRequest& request) {
        EXPECT_EQ(request.Body(), Content);
        if (++answers == 1)
            task->StartLoad(server.url);
    };
    // Replaced at once, so it should not count: the second load makes answers 1, and the load
    // started by its callback makes it 2.
    task->StartLoad(server.url + "absent/");
    task->StartLoad(server.url);
    EXPECT_TRUE(support::RunUntil([&] { return usleep(20000) == 0 && answers == 2; }));
}

TEST(AsyncLoadBase, ReadsTextByItsByteOrderMark) {
    using namespace std::string_view_literals;
    // The same two characters as UTF-8 without and with a mark, then UTF-16 and UTF-32 in both
    // byte orders. FF FE also begins the little-endian UTF-32 mark, so the longer mark has to be
    // tried first. The sv suffix keeps the embedded zeros.
    for (const std::string_view bytes : {"冒x"sv, "\xEF\xBB\xBF冒x"sv, "\xFF\xFE\x92\x51x\0"sv, "\xFE\xFF\x51\x92\0x"sv,
                                         "\xFF\xFE\0\0\x92\x51\0\0x\0\0\0"sv, "\0\0\xFE\xFF\0\0\x51\x92\0\0\0x"sv})
        EXPECT_EQ(AsyncLoadBase::GetTextWithoutBOM(bytes), "冒x");
    // The unit reads as 0x110000, one past the last Unicode code point, and becomes the
    // replacement character.
    EXPECT_EQ(AsyncLoadBase::GetTextWithoutBOM("\xFF\xFE\0\0\0\0\x11\0"sv), "\uFFFD");
}

TEST(AsyncLoadBase, OpensXmlWithOrWithoutItsComments) {
    const std::string xml = "<!-- note --><root/>";
    EXPECT_EQ(AsyncLoadBase::OpenXmlDoc(xml, false)->first_child().type(), pugi::node_comment);
    EXPECT_STREQ(AsyncLoadBase::OpenXmlDoc(xml, true)->first_child().name(), "root");
    // Empty text gives no document, whereas malformed text throws.
    EXPECT_FALSE(AsyncLoadBase::OpenXmlDoc("", true));
    EXPECT_THROW(AsyncLoadBase::OpenXmlDoc("<root>", true), engine::DataError);
}

TEST(WWWLoadTask, ASlowLoadWaitsForThePlayersConfirmation) {
    const Server server;
    const auto task = SceneObject::Create()->AddComponent<WWWLoadTask>();
    int answers = 0;
    task->CompleteCallback = [&answers](const WebRequest&) { ++answers; };
    task->IsEnableWaitingConfirm = true;
    task->mWaitingConfirmTime = 1;
    task->StartLoad(server.url + "silent/");
    // Runs one second past the connection limit; while confirmation is awaited, not even the
    // timeout may be reported.
    support::RunSeconds(WWWLoadTask::MaxConnectionTimeOut + 1);
    EXPECT_EQ(answers, 0);

    // The server stays silent, so the one answer that follows confirmation can only be the load's
    // failure.
    task->IsEnableWaitingConfirm = false;
    task->OnShowBoxOkCallback();
    EXPECT_TRUE(support::RunUntil([&answers] { return answers == 1; }));
}

} // namespace
} // namespace DiroDA
