// A cipher for texts: DES with the key's first 8 bytes, as Base64. It needs OpenSSL.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace DiroDA::SnapTools {

// A failure is logged and gives nothing.
std::optional<std::string> Encrypt(std::string_view text, std::string_view key);
std::optional<std::string> Decrypt(std::string_view text, std::string_view key);

} // namespace DiroDA::SnapTools
