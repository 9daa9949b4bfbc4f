/*
 * Stores keys and values in one SQLite table, in store.db after Open and in a private in-memory
 * database while no folder is open. Reads prepare a statement, step it once and take column 0, and
 * they let a StoreError through. Writes go through Write, which turns a StoreError into false and
 * a remembered message. Open takes the folder lock before it connects, and Close undoes the two in
 * reverse.
 */
#include "engine/device/key_value_store.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <memory>

namespace engine::KeyValueStore {
namespace {

constexpr int BusyTimeoutMilliseconds = 200;
// The value column has no type, so a bound 5 stays an integer and "5" stays text; SQLite converts
// when the other getter reads it.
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
        // Owned before anything is bound, so that a Bind that throws still finalizes the
        // statement.
        statement_.reset(prepared);
        // The fold below runs from left to right and SQLite counts parameters from 1: a key and 7
        // go to 1 and 2. Without values it is empty and the index goes unused.
        [[maybe_unused]] int index = 0;
        (Bind(++index, values), ...);
    }

    // True when there is a row to read.
    bool Step() { return Check(sqlite3_step(statement_.get())) == SQLITE_ROW; }

    std::int32_t Int() { return sqlite3_column_int(statement_.get(), 0); }

    std::string Text() {
        const unsigned char* text = sqlite3_column_text(statement_.get(), 0);
        // The size is asked for after the text, since fetching the text may convert the value and
        // change its size. Using it keeps zero bytes inside a text.
        return std::string(text, text + sqlite3_column_bytes(statement_.get(), 0));
    }

private:
    void Bind(int index, std::int32_t value) { Check(sqlite3_bind_int(statement_.get(), index, value)); }

    void Bind(int index, std::string_view text) {
        // SQLite binds a null pointer as NULL, and an empty view may hold one.
        const char* bytes = text.empty() ? "" : text.data();
        // SQLITE_STATIC means that no copy is made, so the caller's text must outlive the
        // stepping.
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

// The system drops the lock when the process ends, however it ends, so a crash never locks the player out.
class FolderLock {
public:
    explicit FolderLock(const std::filesystem::path& folder)
        : descriptor_(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
        // LOCK_NB makes a lock held elsewhere fail at once instead of waiting for the other
        // process.
        if (flock(descriptor_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
            // Closed by hand, because a constructor that throws does not run the destructor.
            close(descriptor_);
            throw StoreError("Another copy of the game is already running on the data folder " + folder.string());
        }
    }
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock() { close(descriptor_); }

private:
    int descriptor_;
};

// The lock is declared before the database, so at exit the database is closed first, still under
// the lock.
struct State {
    std::unique_ptr<FolderLock> lock;
    Database database{nullptr, sqlite3_close};
    std::string lastWriteError;
    bool writesFail = false;
};

State& TheState() {
    static State state;
    return state;
}

Database Connect(const std::string& file) {
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(file.c_str(), &opened);
    // SQLite may hand back a handle even when opening fails, and that too must be closed.
    Database database(opened, sqlite3_close);
    if (result != SQLITE_OK)
        throw StoreError(sqlite3_errstr(result));
    sqlite3_busy_timeout(opened, BusyTimeoutMilliseconds);
    // SQLite falls back to reading alone when it may not write the file, and reports success.
    if (sqlite3_db_readonly(opened, "main") == 1)
        throw StoreError("it cannot be written");
    // Checked before anything is written, so that a damaged file stays as it was for whoever tries to rescue it.
    if (Statement check(opened, "PRAGMA integrity_check(1)"); !check.Step() || check.Text() != "ok")
        throw StoreError("it is damaged");
    // EXTRA also syncs the folder after the journal is deleted, so that a finished write outlasts
    // a power cut.
    Statement(opened, "PRAGMA synchronous = EXTRA").Step();
    Statement(opened, CreateTableSql).Step();
    // A trial read. CREATE TABLE IF NOT EXISTS accepts an existing kv with other columns;
    // preparing this select does not.
    Statement(opened, SelectSql, "").Step();
    return database;
}

sqlite3* TheDatabase() {
    Database& database = TheState().database;
    if (!database)
        database = Connect(":memory:");
    return database.get();
}

template <class... Values>
bool Write(const char* sql, const Values&... values) {
    try {
        if (TheState().writesFail)
            throw StoreError("writes are switched off");
        Statement(TheDatabase(), sql, values...).Step();
        return true;
    } catch (const StoreError& error) {
        // A later success does not clear the message, so it has meaning only right after a false.
        TheState().lastWriteError = error.what();
        return false;
    }
}

void PrepareFolder(const std::filesystem::path& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error || access(folder.c_str(), R_OK | W_OK | X_OK) != 0) {
        // When the folder exists but access refuses it, the error code is clear and the reason is
        // in errno.
        const std::string reason = error ? error.message() : std::strerror(errno);
        throw StoreError("The data folder " + folder.string() + " cannot be written: " + reason);
    }
}

} // namespace

void Open(const std::filesystem::path& folder) {
    // Releases our own lock first: a second flock through a new descriptor would be refused even
    // within this process.
    Close();
    PrepareFolder(folder);
    // Local until the connection stands, so a failure below releases the folder and leaves the
    // store in memory.
    auto lock = std::make_unique<FolderLock>(folder);
    const std::string file = std::filesystem::absolute(folder / "store.db").string();
    try {
        TheState().database = Connect(file);
    } catch (const StoreError& error) {
        throw StoreError("The saved game " + file + " cannot be used (" + error.what() + "). It was left as it is.");
    }
    TheState().lock = std::move(lock);
}

void Close() {
    // The database goes before the lock, so that another process cannot enter while the file is
    // still open here.
    TheState().database.reset();
    TheState().lock.reset();
}

bool HasKey(std::string_view key) {
    return Statement(TheDatabase(), SelectSql, key).Step();
}

std::string GetString(std::string_view key) {
    Statement select(TheDatabase(), SelectSql, key);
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
    TheState().writesFail = fail;
}

} // namespace engine::KeyValueStore
