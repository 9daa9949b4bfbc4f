// The words and names of content sources.
#pragma once

#include <iterator>
#include <sstream>
#include <string>
#include <vector>

namespace content {

inline bool IsNameCharacter(char c) {
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_';
}

// Split at white space.
inline std::vector<std::string> Words(const std::string& text) {
    std::istringstream stream(text);
    return {std::istream_iterator<std::string>(stream), {}};
}

} // namespace content
