// The commands that a script may give. Each family has a file in commands/ with one function that adds it, and the
// constructor of Commands calls them all.
#pragma once

#include "playtest/driver.h"

#include <map>

namespace playtest {

// The words after a command's name, taken in order. A missing or malformed one fails the line.
class Arguments {
public:
    explicit Arguments(std::string_view text) : rest_(text) {}

    bool IsEmpty() const { return rest_.empty(); }
    std::string Word();
    // One of the given words.
    std::string Choice(std::initializer_list<std::string_view> choices);
    double Number();
    double Number(double whenAbsent) { return IsEmpty() ? whenAbsent : Number(); }
    // A whole number, 0 or more.
    int Count();
    int Count(int whenAbsent) { return IsEmpty() ? whenAbsent : Count(); }
    // The rest of the line as it stands.
    std::string Rest();
    // The same without the double quotes, if it stands in any.
    std::string Text();

private:
    std::string_view rest_;
};

class Commands {
public:
    using Action = std::function<void(Driver&, Arguments&)>;

    Commands();

    // The usage starts with the command's name: "tap NODE [N]".
    void Add(std::string usage, Action action);
    void Run(Driver& driver, std::string_view line) const;
    void Run(Driver& driver, std::initializer_list<std::string_view> lines) const;
    std::string Usage() const;

private:
    struct Command {
        std::string usage;
        Action action;
    };

    std::map<std::string, Command> commands_;
};

// One line on the standard output.
void Print(std::string_view line);
// Puts a JSON document into the store as the archive. It is not checked, so a script can start from a bad one.
void StoreSave(const std::string& document);
// The stored archive as JSON.
std::string StoredDocument();

// The script lines that make the publisher answer as it does now.
std::vector<std::string> PublisherSettingLines();

void AddBattleCommands(Commands& commands);
void AddCampaignCommands(Commands& commands);
void AddDeviceCommands(Commands& commands);
void AddInputCommands(Commands& commands);
void AddPublisherCommands(Commands& commands);
void AddSaveCommands(Commands& commands);
void AddScreenCommands(Commands& commands);
void AddStormCommands(Commands& commands);

} // namespace playtest
