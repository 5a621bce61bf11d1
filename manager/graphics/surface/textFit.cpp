#include "manager/graphics/surface/textFit.h"

#include "manager/graphics/surface/qtSurface.h"

namespace {

bool splitsCharacter(std::u16string_view text, int at) {
    return at > 0 && at < static_cast<int>(text.size()) && (text[at] & 0xfc00) == 0xdc00;
}

// The largest count from 0 to most that fits, given that fewer fit too.
template <typename Fits>
int largestCount(int most, Fits fits) {
    if (fits(most))
        return most;
    int least = 0;
    while (most - least > 1) {
        const int middle = (least + most) / 2;
        (fits(middle) ? least : most) = middle;
    }
    return least;
}

}  // namespace

int unitsThatFit(std::u16string_view text, int width) {
    CQTSurface& surface = *CQTSurface::getInstance();
    const int count = largestCount(static_cast<int>(text.size()),
                                   [&](int units) { return surface.textWidth(text.substr(0, units)) <= width; });
    return splitsCharacter(text, count) ? count - 1 : count;
}

int unitsToSkip(std::u16string_view text, int width, bool ignoreTrailingSpaces) {
    CQTSurface& surface = *CQTSurface::getInstance();
    std::u16string_view measured = text;
    while (ignoreTrailingSpaces && !measured.empty() && measured.back() == u' ')
        measured.remove_suffix(1);
    const int size = static_cast<int>(measured.size());
    const int kept =
        largestCount(size, [&](int units) { return surface.textWidth(measured.substr(size - units)) <= width; });
    const int skipped = size - kept;
    return splitsCharacter(text, skipped) ? skipped + 1 : skipped;
}

int TextWidth(const UNICODE_CHAR* text, int length) {
    int width = 0;
    CQTSurface::getInstance()->MeasureText(&width, nullptr, length, text);
    return width;
}
