/*
 * Holds the table of script commands and reads their arguments. Commands::Run takes a line's first
 * word as the key, hands the rest to the action as an Arguments, and checks afterwards that
 * nothing was left unread. Errors travel as Failure exceptions, from the argument readers as well
 * as from the actions. Arguments keeps only a view, so the line must outlive it.
 */
#include "playtest/commands.h"

#include "engine/core/text.h"

#include <charconv>
#include <iostream>

namespace playtest {

using engine::Format;

Commands::Commands() {
    AddBattleCommands(*this);
    AddCampaignCommands(*this);
    AddDeviceCommands(*this);
    AddInputCommands(*this);
    AddPublisherCommands(*this);
    AddSaveCommands(*this);
    AddScreenCommands(*this);
    AddStormCommands(*this);
}

// The name is copied out before the usage is moved into the table: "tap NODE [N]" is stored under
// "tap". Adding a name again replaces the earlier command.
void Commands::Add(std::string usage, Action action) {
    const std::string name = Arguments(usage).Word();
    commands_[name] = {std::move(usage), std::move(action)};
}

void Commands::Run(Driver& driver, std::string_view line) const {
    Arguments arguments(line);
    const auto found = commands_.find(arguments.Word());
    if (found == commands_.end())
        throw Failure("there is no such command (try --help)");
    found->second.action(driver, arguments);
    // Surplus words are noticed only after the action has run, so its effects remain although the
    // line fails.
    if (!arguments.IsEmpty())
        throw Failure("too many arguments for " + found->second.usage);
}

// Stops at the first line that fails and puts that line before the message, so that a failure
// inside a longer errand shows which step it was.
void Commands::Run(Driver& driver, std::initializer_list<std::string_view> lines) const {
    for (const std::string_view line : lines) {
        try {
            Run(driver, line);
        } catch (const Failure& failure) {
            throw Failure(Format("{0}: {1}", line, failure.what()));
        }
    }
}

std::string Commands::Usage() const {
    std::string usage;
    for (const auto& [name, command] : commands_)
        usage += "  " + command.usage + "\n";
    return usage;
}

void Print(std::string_view line) {
    std::cout << line << std::endl;
}

// Blanks are trimmed after a word but not before the first, so a line must start with its
// command's name.
std::string Arguments::Word() {
    if (IsEmpty())
        throw Failure("an argument is missing");
    const std::string word(rest_.substr(0, rest_.find_first_of(" \t")));
    rest_ = engine::Trim(rest_.substr(word.size()));
    return word;
}

std::string Arguments::Choice(std::initializer_list<std::string_view> choices) {
    const std::string word = Word();
    if (std::ranges::count(choices, word) == 0) {
        const std::vector<std::string> names(choices.begin(), choices.end());
        throw Failure(Format("expected {0}, not '{1}'", engine::Join(names, " or "), word));
    }
    return word;
}

double Arguments::Number() {
    constexpr double Largest = 1e9;
    const std::string word = Word();
    const char* const end = word.data() + word.size();
    double number = 0;
    // from_chars does not accept a leading plus, so it is skipped: "+86400" reads as 86400. Text
    // left over, as in "3x", is refused.
    const auto [stop, error] = std::from_chars(word.data() + word.starts_with('+'), end, number);
    // Written as a negated comparison so that NaN, which compares false with everything, is
    // refused too.
    if (error != std::errc() || stop != end || !(std::abs(number) <= Largest))
        throw Failure(Format("expected a number, not '{0}'", word));
    return number;
}

int Arguments::Count() {
    const double number = Number();
    if (number < 0 || number != std::floor(number))
        throw Failure(Format("expected a count, not {0}", number));
    // Number stops at 1e9, which fits a 32-bit int, so the cast cannot overflow.
    return static_cast<int>(number);
}

std::string Arguments::Rest() {
    // Emptying rest_ marks the words as read, or Run would complain of too many arguments.
    return std::string(std::exchange(rest_, {}));
}

std::string Arguments::Text() {
    const std::string text = Rest();
    // Needing two characters keeps a lone quote from counting as both its opening and its closing
    // one.
    const bool quoted = text.size() >= 2 && text.front() == '"' && text.back() == '"';
    return quoted ? text.substr(1, text.size() - 2) : text;
}

} // namespace playtest
