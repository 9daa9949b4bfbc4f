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

RunReader::RunReader(std::string_view bytes) : rest_(bytes) {
    for (int* side : {&width_, &height_}) {
        Take(rest_, side);
        if (*side < 0 || *side > LargestSide)
            throw std::runtime_error("the picture has no sensible size");
    }
}

void RunReader::Read(const RowSink& take) {
    std::vector<Pixel> band;
    // A run may go on in the next band.
    size_t left = 0;
    bool repeats = false;
    Pixel repeated;
    for (int top = 0; top < height_; top += BandHeight) {
        band.resize(static_cast<size_t>(width_) * std::min(BandHeight, height_ - top));
        for (std::span<Pixel> next = band; !next.empty();) {
            if (left == 0) {
                int word = 0;
                Take(rest_, &word);
                left = std::abs(static_cast<int64_t>(word));
                repeats = word > 0;
                if (repeats)
                    Take(rest_, &repeated);
            }
            const size_t count = std::min(left, next.size());
            if (count == 0)
                throw std::runtime_error("the picture is damaged");
            if (repeats)
                std::fill_n(next.data(), count, repeated);
            else
                Take(rest_, next.data(), count);
            left -= count;
            next = next.subspan(count);
        }
        take(top, band);
    }
    if (left > 0)
        throw std::runtime_error("the picture is damaged");
}

} // namespace engine
