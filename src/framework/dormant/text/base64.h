// Standard Base64 with padding. It calls OpenSSL, which the game itself must not load.
#pragma once

#include <optional>

#include "framework/kit/packed/byte_array_convert.h"

namespace DiroDA::Base64 {

std::string Encode(ByteView bytes);
// Nothing for malformed text.
std::optional<Bytes> Decode(std::string_view text);

} // namespace DiroDA::Base64
