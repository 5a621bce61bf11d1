/*
 * Measures text against a pixel width by handing a view of it to the functions of textFit.h. The
 * first three functions use the font the surface has at that moment. The last two hold a RowFont
 * while they measure, so their results are in the font of a list.
 */
#include "manager/graphics/screen/textMeasure.h"

#include <string_view>

#include "manager/graphics/screen/viewManager.h"
#include "manager/graphics/surface/textFit.h"

namespace {

// A null text counts as empty. A length beyond the end of the text is cut to what is there.
std::u16string_view unitsOf(const UNICODE_CHAR* text, int length = -1) {
    const std::u16string_view all = text ? text : u"";
    return length < 0 ? all : all.substr(0, length);
}

}  // namespace

RowFont::RowFont() : m_previousSize(CQTSurface::getInstance()->GetFontPixelSize()) {
    CQTSurface::getInstance()->ResetFontSize();
}

RowFont::~RowFont() {
    CQTSurface::getInstance()->SetFontSize(m_previousSize);
}

int DrawTextLine(const UNICODE_CHAR* text, int left, int, int right, int, int, bool fromStart,
                 bool ignoreTrailingSpaces) {
    const int width = right - left + 1;
    return fromStart ? unitsThatFit(unitsOf(text), width) : unitsToSkip(unitsOf(text), width, ignoreTrailingSpaces);
}

int WinIndexText(int left, int right, const UNICODE_CHAR* text, int length) {
    // Turns a count into an index: if 5 units fit, the last is unit 4, and if none fits the result
    // is -1.
    return unitsThatFit(unitsOf(text, length), right - left + 1) - 1;
}

int WinIndexTextReverse(int left, int right, const UNICODE_CHAR* text, int length) {
    return unitsToSkip(unitsOf(text, length), right - left + 1, false);
}

int TextFitsWidth(const UNICODE_CHAR* text, int length) {
    const RowFont font;
    return CQTSurface::getInstance()->textWidth(unitsOf(text, length));
}

int DrawTextClipped(const UNICODE_CHAR* text) {
    const DisplayLayout& layout = CViewManager::getInstance()->getCurrentLayout();
    const RowFont font;
    return unitsThatFit(unitsOf(text), layout.listLine[0].width() - layout.rowMargins.left - layout.rowMargins.right);
}
