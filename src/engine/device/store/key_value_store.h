// The device's key-value store, where the player's progress lives: one SQLite table in the data folder. A write is
// atomic and on the disk when it returns true. A read that fails throws, so that a store in trouble is never taken for
// an empty one. Main thread only.
#pragma once

#include <cstdint>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

// The message is written for the user.
struct StoreError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

namespace KeyValueStore {

// Opens or creates "store.db" in the folder and keeps other processes out of it. Throws StoreError when the folder
// cannot be written, is in use or holds a damaged store, which is left as it is. While no folder is open the values
// are kept in memory.
void Open(const std::filesystem::path& folder);
// Tries a write that failed last once more, and writes a file anew that was deleted or changed meanwhile. Failing that,
// the newest save is kept beside it if it can be, and the game ends with a fatal exit.
void Close();

bool HasKey(std::string_view key);
std::string GetString(std::string_view key); // Empty when absent.
std::int32_t GetInt(std::string_view key, std::int32_t whenAbsent = 0);

// False when nothing was stored; the old value then stays, and LastWriteError says why.
bool SetString(std::string_view key, std::string_view value);
bool SetInt(std::string_view key, std::int32_t value);
bool DeleteKey(std::string_view key);
std::string LastWriteError();

// Makes every write fail, as on a full disk.
void SetWritesFail(bool fail);

} // namespace KeyValueStore
} // namespace engine
