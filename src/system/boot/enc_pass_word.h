#pragma once

#include <string>

#include "engine/device/settings.h"

namespace DiroDA {

// The three cipher passwords, from the settings file. Data written with one value cannot be read with another, so the
// archive's must never change.
struct EncPassWord {
    static const std::string& VibDataEncPassWord() { return engine::Settings::Text("table_password"); }
    static const std::string& AssemblyEncPassWord() { return engine::Settings::Text("assembly_password"); }
    static const std::string& PlayerPropertyDataEncPassWord() { return engine::Settings::Text("archive_password"); }
};

} // namespace DiroDA
