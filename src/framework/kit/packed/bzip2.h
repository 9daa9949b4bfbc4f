// BZip2 streams with 900,000-byte blocks, as the bzip2 command reads and writes them. Nothing here keeps state, so
// worker threads may call it.
#pragma once

#include "framework/kit/packed/byte_array_convert.h"

namespace DiroDA::BZip2 {

// Both give an empty input back unchanged. Decompress throws std::runtime_error for a damaged or cut-off stream.
Bytes Compress(ByteView input);
Bytes Decompress(ByteView input);

} // namespace DiroDA::BZip2
