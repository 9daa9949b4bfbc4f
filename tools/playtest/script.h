// Reads a script a line at a time, so that one on the standard input can be written while it runs. Comments and blank
// lines are skipped and `include` is followed.
#pragma once

#include "engine/core/records/fields.h"

#include <deque>
#include <filesystem>

namespace playtest {

struct ScriptLine {
    std::string file;
    int number = 0;
    std::string text;

    std::string ToString() const;
    void Describe(engine::FieldList& fields) { fields("file", file)("number", number)("text", text); }
};

class Script {
public:
    // "-" is the standard input.
    explicit Script(const std::filesystem::path& file);
    explicit Script(const std::vector<ScriptLine>& lines) : waiting_(lines.begin(), lines.end()) {}

    // The archive document that a first line `save FILE` names; else an empty path.
    std::filesystem::path TakeSave();
    // Empty at the end.
    std::optional<ScriptLine> Next();

private:
    void Include(const std::filesystem::path& file, int depth);
    void Add(ScriptLine line, int depth);

    std::deque<ScriptLine> waiting_;
    bool readsInput_ = false;
    int inputLines_ = 0;
};

} // namespace playtest
