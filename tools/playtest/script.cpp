/*
 * Turns script files or the standard input into a queue of cleaned lines. A file is read whole by
 * the constructor, with its includes spliced in where they stand, whereas the standard input is
 * read only when Next finds the queue empty. Both pass through Add, which may call Include again.
 */
#include "playtest/script.h"

#include "engine/core/files.h"
#include "engine/core/text.h"
#include "playtest/driver.h"

#include <iostream>

namespace playtest {
namespace {

using namespace engine;

constexpr int DeepestInclude = 16;
constexpr std::string_view IncludeWord = "include ";
constexpr std::string_view SaveWord = "save ";

// A "#" begins a comment at the start of a word, outside double quotes.
std::string WithoutComment(std::string_view text) {
    bool quoted = false;
    for (size_t i = 0; i < text.size(); ++i) {
        quoted ^= text[i] == '"';
        // "wait 2 # pause" becomes "wait 2", but "a#b" stays whole. Cutting the text here also
        // ends the loop, as i then equals its size.
        if (text[i] == '#' && !quoted && (i == 0 || IsBlank(text.substr(i - 1, 1))))
            text = text.substr(0, i);
    }
    return std::string(Trim(text));
}

// The file that follows the word, found from the folder of the line's script.
std::filesystem::path FileNamedBy(const ScriptLine& line, std::string_view word) {
    // An absolute path replaces the folder; for the standard input the folder is empty, so the
    // working directory applies.
    return std::filesystem::path(line.file).parent_path() / Trim(std::string_view(line.text).substr(word.size()));
}

} // namespace

std::string ScriptLine::ToString() const {
    return Format("{0}:{1}: {2}", file, number, text);
}

Script::Script(const std::filesystem::path& file) : readsInput_(file == "-") {
    if (!readsInput_)
        Include(file, 0);
}

std::filesystem::path Script::TakeSave() {
    // Looks only at lines already queued, so it never waits for the standard input.
    if (waiting_.empty() || !waiting_.front().text.starts_with(SaveWord))
        return {};
    return FileNamedBy(*Next(), SaveWord);
}

std::optional<ScriptLine> Script::Next() {
    // Goes on reading while the queue is empty, since a blank line or a comment adds nothing to
    // it.
    for (std::string text; waiting_.empty() && readsInput_ && std::getline(std::cin, text);)
        Add({"-", ++inputLines_, text}, 0);
    if (waiting_.empty())
        return std::nullopt;
    ScriptLine line = std::move(waiting_.front());
    waiting_.pop_front();
    return line;
}

void Script::Include(const std::filesystem::path& file, int depth) {
    if (!std::filesystem::exists(file))
        throw Failure(Format("There is no script {0}", file.string()));
    int number = 0;
    // Skipped lines are counted too, so that the numbers in messages match the file.
    for (const std::string& text : Split(ReadFile(file), '\n'))
        Add({file.string(), ++number, text}, depth);
}

void Script::Add(ScriptLine line, int depth) {
    line.text = WithoutComment(line.text);
    if (line.text.starts_with(IncludeWord)) {
        // The first script has depth 0, so an include inside the sixteenth nested file fails,
        // which also stops a circle of includes.
        if (depth == DeepestInclude)
            throw Failure(Format("{0}: the scripts include each other", line));
        Include(FileNamedBy(line, IncludeWord), depth + 1);
    } else if (!line.text.empty()) {
        waiting_.push_back(std::move(line));
    }
}

} // namespace playtest
