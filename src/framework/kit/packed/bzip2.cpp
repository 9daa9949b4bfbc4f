#include "framework/kit/packed/bzip2.h"

#include <array>
#include <memory>
#include <stdexcept>

#include <bzlib.h>

namespace DiroDA::BZip2 {
namespace {

constexpr int BlockSize = 9;
constexpr std::size_t ChunkSize = 8192;

void Check(int status) {
    if (status < 0)
        throw std::runtime_error("BZip2 stream failed with code " + std::to_string(status));
}

// The library takes a mutable pointer but only reads through it.
char* InputPointer(ByteView input) {
    return const_cast<char*>(reinterpret_cast<const char*>(input.data()));
}

} // namespace

Bytes Compress(ByteView input) {
    if (input.empty())
        return {};
    // The library's documented worst case: one percent larger, plus 600 bytes.
    auto size = static_cast<unsigned>(input.size() + input.size() / 100 + 601);
    Bytes output(size);
    Check(BZ2_bzBuffToBuffCompress(reinterpret_cast<char*>(output.data()), &size, InputPointer(input),
                                   static_cast<unsigned>(input.size()), BlockSize, 0, 0));
    output.resize(size);
    return output;
}

Bytes Decompress(ByteView input) {
    if (input.empty())
        return {};
    bz_stream stream{};
    Check(BZ2_bzDecompressInit(&stream, 0, 0));
    const std::unique_ptr<bz_stream, int (*)(bz_stream*)> closer(&stream, BZ2_bzDecompressEnd);
    stream.next_in = InputPointer(input);
    stream.avail_in = static_cast<unsigned>(input.size());

    Bytes output;
    std::array<std::uint8_t, ChunkSize> chunk;
    while (true) {
        stream.next_out = reinterpret_cast<char*>(chunk.data());
        stream.avail_out = chunk.size();
        const int status = BZ2_bzDecompress(&stream);
        Check(status);
        output.insert(output.end(), chunk.begin(), chunk.end() - stream.avail_out);
        if (status == BZ_STREAM_END)
            return output;
        if (stream.avail_in == 0 && stream.avail_out != 0)
            throw std::runtime_error("BZip2 stream ends early");
    }
}

} // namespace DiroDA::BZip2
