// The format of the pack's atlas pages: width and height, then runs. A run is a count and one pixel to repeat, or a
// negated count and that many pixels. All are 32-bit words in the machine's order, since the pack is built where it
// runs.
#include "engine/render/images/bitmap.h"

#include <cstring>

namespace engine {
namespace {

constexpr int LargestSide = 16384;
// Fewer equal pixels cost less as they are.
constexpr int ShortestRepeat = 3;

template <class T>
void Append(std::string& bytes, const T* values, size_t count = 1) {
    bytes.append(reinterpret_cast<const char*>(values), count * sizeof(T));
}

template <class T>
void Take(std::string_view& bytes, T* values, size_t count = 1) {
    if (bytes.size() < count * sizeof(T))
        throw std::runtime_error("the picture is cut short");
    std::memcpy(values, bytes.data(), count * sizeof(T));
    bytes.remove_prefix(count * sizeof(T));
}

} // namespace

std::string Bitmap::ToRuns() const {
    std::string bytes;
    Append(bytes, &width);
    Append(bytes, &height);
    const Pixel* const end = pixels.data() + pixels.size();
    const Pixel* written = pixels.data();
    const auto appendPlainUpTo = [&](const Pixel* stop) {
        if (const int negated = static_cast<int>(written - stop); negated < 0) {
            Append(bytes, &negated);
            Append(bytes, written, -negated);
        }
    };
    for (const Pixel* first = written; first != end;) {
        const Pixel* const next = std::find_if(first, end, [first](Pixel pixel) { return pixel != *first; });
        if (const int count = static_cast<int>(next - first); count >= ShortestRepeat) {
            appendPlainUpTo(first);
            Append(bytes, &count);
            Append(bytes, first);
            written = next;
        }
        first = next;
    }
    appendPlainUpTo(end);
    return bytes;
}

Bitmap Bitmap::FromRuns(std::string_view bytes) {
    Bitmap bitmap;
    for (int* side : {&bitmap.width, &bitmap.height}) {
        Take(bytes, side);
        if (*side < 0 || *side > LargestSide)
            throw std::runtime_error("the picture has no sensible size");
    }
    bitmap.pixels.resize(static_cast<size_t>(bitmap.width) * bitmap.height);
    for (std::span<Pixel> rest = bitmap.pixels; !rest.empty();) {
        int word = 0;
        Take(bytes, &word);
        const size_t count = std::abs(static_cast<int64_t>(word));
        if (count == 0 || count > rest.size())
            throw std::runtime_error("the picture is damaged");
        Take(bytes, rest.data(), word < 0 ? count : 1);
        if (word > 0)
            std::fill_n(rest.data() + 1, count - 1, Pixel(rest.front()));
        rest = rest.subspan(count);
    }
    return bitmap;
}

} // namespace engine
