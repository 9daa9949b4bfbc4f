// Reads the const-value file into the registries. Entries such as <Int32Data><Name/><Value/></Int32Data> stand under
// <Root> or under one level of group elements. A failure throws, and what was read before it stays registered.
#pragma once

#include <string>

namespace pugi {
class xml_node;
}

namespace DiroDA {

class ViConstValueReader {
public:
    static void Load(const std::string& fileName);
    static void Load(const pugi::xml_node& root);
};

} // namespace DiroDA
