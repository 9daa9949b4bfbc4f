/*
 * Keeps the table in an in-memory SQLite database and writes the whole file anew for each change.
 * Open loads the file, and reads ask the memory. Write changes a copy, lets StoreFile replace the
 * file with it, and then makes the copy the current database, so the memory follows the disk. A
 * copy that could not be stored waits in unstored, where Close finds it for one more try. While no
 * folder is open, the same steps run without the file.
 */
#include "engine/device/store/key_value_store.h"

#include "engine/core/guard.h"
#include "engine/device/application.h"
#include "engine/device/store/store_file.h"

#include <sqlite3.h>

#include <memory>

namespace engine::KeyValueStore {
namespace {

constexpr int BusyTimeoutMilliseconds = 200;
// No type is declared for value, so integers and texts are stored as they were bound.
constexpr const char* CreateTableSql = "CREATE TABLE IF NOT EXISTS kv(key TEXT PRIMARY KEY, value)";
constexpr const char* SelectSql = "SELECT value FROM kv WHERE key = ?";
constexpr const char* ReplaceSql = "INSERT OR REPLACE INTO kv(key, value) VALUES(?, ?)";

using Database = std::unique_ptr<sqlite3, decltype(&sqlite3_close)>;

class Statement {
public:
    template <class... Values>
    Statement(sqlite3* database, const char* sql, const Values&... values) : database_(database) {
        sqlite3_stmt* prepared = nullptr;
        Check(sqlite3_prepare_v2(database, sql, -1, &prepared, nullptr));
        // From here the statement is finalized even if a Bind below throws and the destructor does
        // not run.
        statement_.reset(prepared);
        // Counted up before use, because SQLite's first parameter is 1.
        [[maybe_unused]] int index = 0;
        (Bind(++index, values), ...);
    }

    // True when there is a row to read.
    bool Step() { return Check(sqlite3_step(statement_.get())) == SQLITE_ROW; }

    std::int32_t Int() { return sqlite3_column_int(statement_.get(), 0); }

    std::string Text() {
        const unsigned char* text = sqlite3_column_text(statement_.get(), 0);
        // Fetching the text can convert the value, so its size is read afterwards. An SQL NULL
        // gives a null pointer and size 0, hence an empty string.
        return std::string(text, text + sqlite3_column_bytes(statement_.get(), 0));
    }

private:
    void Bind(int index, std::int32_t value) { Check(sqlite3_bind_int(statement_.get(), index, value)); }

    void Bind(int index, std::string_view text) {
        // Keeps an empty text from being stored as NULL, which is what SQLite makes of a null
        // pointer.
        const char* bytes = text.empty() ? "" : text.data();
        // SQLite reads the caller's bytes in place, so they must stay alive until the statement
        // has been stepped.
        Check(sqlite3_bind_text64(statement_.get(), index, bytes, text.size(), SQLITE_STATIC, SQLITE_UTF8));
    }

    int Check(int result) {
        if (result != SQLITE_OK && result != SQLITE_ROW && result != SQLITE_DONE)
            throw StoreError(sqlite3_errmsg(database_));
        return result;
    }

    sqlite3* database_;
    std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement_{nullptr, sqlite3_finalize};
};

struct State {
    std::unique_ptr<StoreFile> file;
    // In memory, and the same as the file.
    Database database{nullptr, sqlite3_close};
    // What the last write would have stored, if it failed.
    Database unstored{nullptr, sqlite3_close};
    std::string lastWriteError;
    bool writesFail = false;
};

State& TheState() {
    static State state;
    return state;
}

// Serves the memory, the stored file and the file being written alike, so checks that concern the
// stored one are left to Load.
Database Connect(const std::filesystem::path& file) {
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(file.c_str(), &opened);
    // Takes ownership before the result is looked at, since a failed open can still return a
    // handle.
    Database database(opened, sqlite3_close);
    if (result != SQLITE_OK)
        throw StoreError(sqlite3_errstr(result));
    sqlite3_busy_timeout(opened, BusyTimeoutMilliseconds);
    return database;
}

void Copy(sqlite3* from, sqlite3* to) {
    // Replaces all that the target holds. A failure to start is recorded on the target's
    // connection, so the message is taken from there.
    sqlite3_backup* backup = sqlite3_backup_init(to, "main", from, "main");
    if (!backup)
        throw StoreError(sqlite3_errmsg(to));
    // -1 copies all pages in one step, so anything but SQLITE_DONE, even SQLITE_OK, means an
    // incomplete copy.
    const int result = sqlite3_backup_step(backup, -1);
    // Must run whatever the result, or the backup would keep hold of both databases.
    sqlite3_backup_finish(backup);
    if (result != SQLITE_DONE)
        throw StoreError(sqlite3_errstr(result));
}

// Empty without a source.
Database InMemory(sqlite3* source = nullptr) {
    Database database = Connect(":memory:");
    if (source)
        Copy(source, database.get());
    // After the copy, which would overwrite the table. A new, empty file gets its table here, in
    // memory.
    Statement(database.get(), CreateTableSql).Step();
    // Fails now if a loaded kv lacks the expected columns, not at the first read in play.
    Statement(database.get(), SelectSql, "").Step();
    return database;
}

Database Load(const std::filesystem::path& file) {
    // Closed on return, so SQLite does not have the file open when StoreFile later renames another
    // over it.
    const Database stored = Connect(file);
    if (sqlite3_db_readonly(stored.get(), "main") == 1)
        throw StoreError("it cannot be written");
    if (Statement check(stored.get(), "PRAGMA integrity_check(1)"); !check.Step() || check.Text() != "ok")
        throw StoreError("it is damaged");
    return InMemory(stored.get());
}

// Two syncs, the new file's and the folder's. A journal takes five, and a write-ahead log would leave the newest save
// in a second file, which after a crash spoils a backup that is copied back beside it.
StoreFile::Write WriterOf(sqlite3* database) {
    // The writer holds a bare pointer, so the database must live until the writer has run.
    return [database](const std::filesystem::path& next) {
        // Closed when the writer returns, before StoreFile reads the bytes and renames the file.
        const Database stored = Connect(next);
        // No journal is needed to undo a half-written file: StoreFile deletes it when the writer
        // throws.
        Statement(stored.get(), "PRAGMA journal_mode = OFF").Step();
        Statement(stored.get(), "PRAGMA synchronous = FULL").Step();
        Copy(database, stored.get());
    };
}

sqlite3* TheDatabase() {
    Database& database = TheState().database;
    if (!database)
        database = InMemory();
    return database.get();
}

template <class... Values>
bool Write(const char* sql, const Values&... values) {
    try {
        if (TheState().writesFail)
            throw StoreError("writes are switched off");
        // Starts from the current database and not from an earlier failed copy: if A fails and B
        // then succeeds, the file holds B without A.
        Database& changed = TheState().unstored = InMemory(TheDatabase());
        Statement(changed.get(), sql, values...).Step();
        if (const auto& file = TheState().file)
            file->Replace(WriterOf(changed.get()));
        // The move leaves unstored null, which tells Close that nothing is waiting.
        TheState().database = std::move(changed);
        return true;
    } catch (const StoreError& error) {
        // Replace turns its own failures into StoreError, so file errors arrive here too.
        TheState().lastWriteError = error.what();
        return false;
    }
}

} // namespace

void Open(const std::filesystem::path& folder) {
    // Settles a waiting save and gives up the old lock, without which the same folder could not be
    // opened again.
    Close();
    // Takes the folder's lock before the file is read. If loading fails, its destruction releases
    // the lock and no folder is open.
    auto file = std::make_unique<StoreFile>(folder);
    try {
        TheState().database = Load(file->Path());
    } catch (const StoreError& error) {
        throw StoreError("The saved game " + file->Path().string() + " cannot be used (" + error.what() +
                         "). It was left as it is.");
    }
    // Remembers the file's bytes as the measure by which WasDisturbed later tells that something
    // else changed it.
    file->Adopt();
    TheState().file = std::move(file);
}

void Close() {
    State& state = TheState();
    if (state.file && (state.unstored || state.file->WasDisturbed())) {
        // A waiting copy is newer than the current database, so it goes first.
        const auto write = WriterOf(state.unstored ? state.unstored.get() : TheDatabase());
        const auto report = [&](const std::exception& failure) {
            // Gives nothing when this write fails as well, and the message then names no rescued
            // file.
            const auto kept = state.file->TryWriteBeside(write);
            Application::AddToFatalExit(
                Format("The saved game {0} cannot be written: {1}{2}", state.file->Path().string(), failure.what(),
                       kept ? Format(". The newest save was kept as {0}", kept->string()) : ""));
        };
        Guard([&] { state.file->Replace(write); }, report, GuardOrder::ReportOnly);
    }
    // These come last, because the writer points into one of the two databases. The file follows
    // them, so the folder stays locked until both are gone.
    state.unstored.reset();
    state.database.reset();
    state.file.reset();
}

bool HasKey(std::string_view key) {
    return Statement(TheDatabase(), SelectSql, key).Step();
}

std::string GetString(std::string_view key) {
    Statement select(TheDatabase(), SelectSql, key);
    // An absent key and a stored empty text look the same here; HasKey tells them apart.
    return select.Step() ? select.Text() : std::string();
}

std::int32_t GetInt(std::string_view key, std::int32_t whenAbsent) {
    Statement select(TheDatabase(), SelectSql, key);
    return select.Step() ? select.Int() : whenAbsent;
}

bool SetString(std::string_view key, std::string_view value) {
    return Write(ReplaceSql, key, value);
}

bool SetInt(std::string_view key, std::int32_t value) {
    return Write(ReplaceSql, key, value);
}

bool DeleteKey(std::string_view key) {
    return Write("DELETE FROM kv WHERE key = ?", key);
}

std::string LastWriteError() {
    return TheState().lastWriteError;
}

void SetWritesFail(bool fail) {
    // Stays set across Open and Close. Write checks it before it makes a copy, so a write refused
    // this way leaves nothing for Close to retry.
    TheState().writesFail = fail;
}

} // namespace engine::KeyValueStore
