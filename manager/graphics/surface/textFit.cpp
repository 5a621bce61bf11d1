/*
 * Both searches work the same way: a binary search over the number of units, with the surface
 * measuring each candidate. The result is then moved to a grapheme boundary, in the direction that
 * leaves less text. shortened() builds on the search from the start and reserves room for the
 * ellipsis first.
 */
#include "manager/graphics/surface/textFit.h"

#include <QTextBoundaryFinder>

#include "manager/graphics/surface/qtSurface.h"

namespace {

// Returns `at`, or the nearest position before or after it that does not separate a character from its accents and
// vowel marks.
int nearestBoundary(std::u16string_view text, int at, bool forwards) {
    // Both ends of the text are boundaries already, so the finder is only needed in between.
    if (at <= 0 || at >= static_cast<int>(text.size()))
        return at;
    QTextBoundaryFinder finder(QTextBoundaryFinder::Grapheme, QStringView(text));
    finder.setPosition(at);
    if (finder.isAtBoundary())
        return at;
    return static_cast<int>(forwards ? finder.toNextBoundary() : finder.toPreviousBoundary());
}

// Returns the largest count from 0 to `most` for which fits(count) is true, by binary search.
template <typename Fits>
int largestCount(int most, Fits fits) {
    // Usually the whole text fits, and one measurement is enough.
    if (fits(most))
        return most;
    // From here on, `most` is known not to fit, and `least` fits or is 0, which is never tested
    // itself. With most = 10 and room for 7, the middles 5, 7 and 8 are tried, and 7 is returned.
    // This requires that a longer piece is never narrower than a shorter one.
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
    // Going back can only shorten the piece, so it still fits.
    return nearestBoundary(text, count, false);
}

int unitsToSkip(std::u16string_view text, int width, bool ignoreTrailingSpaces) {
    CQTSurface& surface = *CQTSurface::getInstance();
    std::u16string_view measured = text;
    while (ignoreTrailingSpaces && !measured.empty() && measured.back() == u' ')
        measured.remove_suffix(1);
    const int size = static_cast<int>(measured.size());
    const int kept =
        largestCount(size, [&](int units) { return surface.textWidth(measured.substr(size - units)) <= width; });
    // Only spaces at the end were removed, so the index is also valid in `text`. For "abc  " with
    // room for two letters, size is 3, kept is 2 and the result is 1.
    return nearestBoundary(text, size - kept, true);
}

int TextWidth(const UNICODE_CHAR* text, int length) {
    int width = 0;
    CQTSurface::getInstance()->MeasureText(&width, nullptr, length, text);
    return width;
}

std::u16string shortened(const std::u16string& text, int width) {
    constexpr char16_t ELLIPSIS[] = u"…";
    if (TextWidth(text.c_str()) <= width)
        return text;
    // If the ellipsis alone is wider than `width`, the remaining width is negative, no unit fits,
    // and the result is empty.
    const int units = unitsThatFit(text, width - TextWidth(ELLIPSIS));
    return units > 0 ? text.substr(0, units) + ELLIPSIS : std::u16string();
}
