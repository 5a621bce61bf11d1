// The drawing functions for CWidget::draw(): texts with a cursor or a mark, icons and pictures.
#include <QImage>
#include <algorithm>

#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/line/iconContainer.h"
#include "manager/graphics/surface/taskFont.h"
#include "manager/graphics/surface/textFit.h"
#include "manager/graphics/surface/textPositions.h"
#include "manager/graphics/widget/cursorTask.h"
#include "manager/graphics/widget/widget.h"

namespace {

// When a text is too wide, this keeps the part at its end; drawFitted() uses it if the end must
// stay visible.
std::u16string_view withoutStart(std::u16string_view text, const CRect& box) {
    return text.substr(unitsToSkip(text, box.width(), true));
}

// Some scripts have taller letters than Latin. While this object exists, the calling task uses a font that is small
// enough for the text to fit into its box.
class FontForHeight {
public:
    FontForHeight(std::u16string_view text, const CRect& box)
        : m_font(TaskFont::ofCaller()), m_previousSize(m_font.pixelSize()), m_box(box), m_ink(inkOf(text)) {
        // The loop stops at two thirds of the previous size, even if the letters are still too
        // tall: size 20 can shrink to 13, size 10 to 6.
        const int minimum = m_previousSize * 2 / 3;
        while (m_ink.above + m_ink.below > box.height() && m_font.pixelSize() > minimum) {
            m_font.setPixelSize(m_font.pixelSize() - 1);
            // The ink must be measured again after each step, because both the loop and
            // nearestBaseline() depend on the current size.
            m_ink = inkOf(text);
        }
    }
    // Measuring and drawing must happen while this object exists. It puts back the size it found,
    // which can be the reduced one that drawFitted() has set.
    ~FontForHeight() { m_font.setPixelSize(m_previousSize); }
    FontForHeight(const FontForHeight&) = delete;
    FontForHeight& operator=(const FontForHeight&) = delete;

    int nearestBaseline(int wanted) const {
        // With top 0, bottom 19 and ink of 15 above and 4 below, the baseline may lie from 15 to
        // 16, so a wanted 18 becomes 16. If the ink is taller than the box, the outer max wins:
        // the top of the letters stays inside and the bottom sticks out.
        return std::max(m_box.top + m_ink.above, std::min(wanted, m_box.bottom + 1 - m_ink.below));
    }

private:
    TaskFont& m_font;
    // Must stay declared after m_font, because its initializer reads the size through that
    // reference.
    const int m_previousSize;
    const CRect m_box;
    TextInk m_ink;
};

}  // namespace

// Returns the baseline of a text in its box: centred, or as set by setTextTop() if the text fits there.
int CWidget::baseline(const CRect& box) const {
    const int lineHeight = m_surface->GetTextHeight();
    const int ascent = m_surface->GetTextAscent();
    // m_textTop is the distance from the top of the box to the baseline. With line height 20,
    // ascent 16 and m_textTop 18, the box needs a height of at least 4 + 18 = 22.
    const bool fits = ascent <= m_textTop && box.height() >= lineHeight - ascent + m_textTop;
    if (m_textTop >= 0 && (fits || box.height() < lineHeight || m_surface->IsFontFamily()))
        return box.top + m_textTop;
    // A box of height 30 with line height 20 and ascent 16 gives 5 + 16 = 21 below its top. In a
    // box lower than the line, max() makes the line start at the top edge.
    return box.top + ascent + std::max(0, (box.height() - lineHeight) / 2);
}

int CWidget::colourOf(const TextRun& run) const {
    // The text colour of the widget comes first, then white on any background colour, then the
    // colour of the run. 0 means "not set" for both members.
    if (m_textColour != 0)
        return m_textColour;
    return m_textBackgroundColour != 0 ? COLOUR_WHITE : run.colour;
}

// Draws one line of text and then its cursor or mark. The result is the width measured before the
// text is cut to the box, or 0 if nothing was drawn.
int CWidget::drawTextRun(const TextRun& run) {
    TextRun shown = run;
    shown.colour = colourOf(run);
    // With a cursor, run.text is still the whole text, so the scrolled-out start is removed here
    // and the cursor position is made relative to the rest: start 3 and cursor 5 give 2. The min()
    // keeps remove_prefix() within the text.
    if (run.cursor != NO_CURSOR) {
        shown.text.remove_prefix(std::min<size_t>(run.start, run.text.size()));
        shown.cursorPosition = std::max(0, run.cursorPosition - run.start);
    }
    const int lineBaseline = baseline(run.box);
    // The wanted baseline is computed before the font may shrink, and the width is measured
    // afterwards, so that it belongs to the font that draws the text.
    const FontForHeight font(shown.text, run.box);
    const int width = m_surface->textWidth(shown.text);
    if (width > run.box.width())
        shown.text = shown.text.substr(0, unitsThatFit(shown.text, run.box.width()));

    const CPoint start = {alignedLeft(run.alignment, run.box, width), font.nearestBaseline(lineBaseline)};
    const int length = static_cast<int>(shown.text.size());
    if (length > 0)
        m_surface->DrawText(start.x, start.y, length, shown.text.data(), shown.colour, run.letterSpacing);

    // A cursor takes precedence over a mark. Both are drawn after the text because they lie on top
    // of it.
    if (run.cursor == LINE_CURSOR)
        drawLineCursor(shown, start);
    else if (run.cursor == BLOCK_CURSOR)
        drawInvertedUnits(shown, start, shown.cursorPosition, 1);
    else if (run.markLength > 0)
        drawInvertedUnits(shown, start, run.markStart, run.markLength);
    return length > 0 ? width : 0;
}

void CWidget::drawLineCursor(const TextRun& shown, CPoint start) {
    // The cursor blinks because it is left out of every drawing that falls into the invisible
    // phase.
    if (!CursorTask::getInstance()->isInVisiblePhase())
        return;
    // Behind the last character of a full box, the cursor would lie outside; it stays on the right
    // edge instead.
    const int x = std::min(start.x + cursorOffset(shown.text, shown.cursorPosition), shown.box.right);
    const int top = start.y - m_surface->GetTextAscent();
    // The line leaves out the first and last row of the text line: with top 14 and height 20, it
    // runs from 15 to 32.
    m_surface->DrawLine(x, top + 1, x, top + m_surface->GetTextHeight() - 2, shown.colour);
}

void CWidget::drawInvertedUnits(const TextRun& shown, CPoint start, int first, int count) {
    // `first` counts from the start of the shown text, not of the whole text of the field.
    const auto [left, width] = spanOfUnits(shown.text, first, count);
    const CRect block =
        CRect::ofSize(start.x + left, start.y - m_surface->GetTextAscent(), width, m_surface->GetTextHeight());
    m_surface->InvertText(start.x, start.y, shown.text, block, shown.colour);
}

int CWidget::drawFieldText(int field, int alignment, bool endVisible, const CRect& box, int colour, int letterSpacing) {
    if (!validField(field))
        return 0;
    const Field& drawn = m_fields[field];
    // A language text replaces the field's own text, and is drawn without mark, cursor or letter
    // spacing.
    if (drawn.textId >= FIRST_TEXT_ID)
        return drawMLSText(drawn.textId, alignment, endVisible, box, colour);

    const bool edited = field == m_editField;
    if (edited && (m_cursorMode != NO_CURSOR || m_pauseEdit))
        return drawEditedField(drawn, alignment, box, colour);

    // A password without a cursor is masked completely: four characters become "****". This string
    // must outlive the run, which only refers to it.
    const std::u16string text = edited && m_password ? std::u16string(drawn.text.size(), u'*') : drawn.text;
    TextRun run{.text = text, .alignment = alignment, .box = box, .colour = colour, .letterSpacing = letterSpacing};
    run.markStart = drawn.markStart;
    run.markLength = drawn.markLength;
    return drawFitted(run, endVisible);
}

int CWidget::drawFitted(TextRun run, bool endVisible) {
    // A copy is needed for the comparison at the end, because run.text is redirected to the
    // shortened text.
    const std::u16string whole(run.text);
    TaskFont& font = TaskFont::ofCaller();
    const int size = font.pixelSize();
    if (m_layout.kind == DisplayLayout::small && size == fontSizes().text && font.textWidth(whole) > run.box.width())
        font.setPixelSize(size - 1);  // a smaller font would be illegible on this display
    const bool fits = font.textWidth(whole) <= run.box.width();
    // The space is reserved only on colour displays and only if the text has to be shortened.
    const int gap =
        fits || !m_layout.colour ? 0 : font.textWidth(u" ");  // separates a shortened text from the next one
    const std::u16string shown =
        endVisible ? std::u16string(withoutStart(whole, run.box)) : shortened(whole, run.box.width() - gap);
    run.text = shown;
    const int width = drawTextRun(run);
    // The font belongs to the calling task, so its size must be restored before returning.
    font.setPixelSize(size);
    // A shortened text reports the full width of the box, so that the gap behind it counts as
    // used.
    return shown == whole ? width : run.box.width();
}

// In a password, only the character that another tap can still change is readable.
std::u16string CWidget::shownEditText(const Field& field) const {
    if (!m_password)
        return field.text;
    std::u16string masked(field.text.size(), u'*');
    // With the block cursor at position 2, "abc" is shown as "**c". Behind the last character,
    // everything stays masked. The mask has the length of the text, so cursor and scroll positions
    // are valid for both.
    if (m_cursorMode == BLOCK_CURSOR && m_cursorPosition >= 0 && m_cursorPosition < static_cast<int>(masked.size()))
        masked[m_cursorPosition] = field.text[m_cursorPosition];
    return masked;
}

int CWidget::drawEditedField(const Field& field, int alignment, const CRect& box, int colour) {
    const std::u16string text = shownEditText(field);
    // While editing is paused, the scroll offset stays as it is, so the same part of the text
    // remains visible.
    if (!m_pauseEdit)
        scrollToCursor(text, box);
    TextRun run{.text = text, .alignment = alignment, .box = box, .colour = colour};
    run.start = std::max(0, m_scrollOffset);
    if (m_pauseEdit) {
        // Without a cursor, drawTextRun() does not skip run.start, so the hidden part is removed
        // here.
        run.text.remove_prefix(std::min<size_t>(run.start, run.text.size()));
    } else {
        run.cursor = m_cursorMode;
        run.cursorPosition = m_cursorPosition;
    }
    return drawTextRun(run);
}

// Scrolls the text so that the cursor is visible, with space for the next character.
void CWidget::scrollToCursor(std::u16string_view text, const CRect& box) {
    // A position behind the end would make substr() throw.
    const int cursor = std::clamp(m_cursorPosition, 0, static_cast<int>(text.size()));
    // At the end of the text, substr() is empty and the width of "@" alone reserves the space.
    const int cell = std::max(m_surface->textWidth(u"@"), m_surface->textWidth(text.substr(cursor, 1)));
    const int room = box.width() - cell;
    const int endInView = unitsToSkip(text, room, false);
    const bool nothingInView = m_scrollOffset >= static_cast<int>(text.size());
    // The view jumps to the end of the text if all of it fits, if no offset has been set, or if
    // the text has become shorter than the offset.
    if (endInView == 0 || m_scrollOffset < 0 || nothingInView)
        m_scrollOffset = endInView;
    // Scrolls only as far as necessary. With the cursor at 10 and at least 4 units to skip, an
    // offset of 2 becomes 4, 7 stays, and 12 becomes 10.
    m_scrollOffset = std::clamp(m_scrollOffset, unitsToSkip(text.substr(0, cursor), room, false), cursor);
}

int CWidget::drawMLSText(int textId, int alignment, bool endVisible, const CRect& box, int colour) {
    return drawFitted({.text = languageTextOrEmpty(textId), .alignment = alignment, .box = box, .colour = colour},
                      endVisible);
}

int CWidget::drawFieldIcon(int iconId, int alignment, const CRect& box, bool state) {
    constexpr int MIN_WIDTH = 16, LARGE_WIDTH = 26;
    if (iconId == ICON_NONE)
        return 0;
    // A blank icon draws nothing but still takes up its width, unlike ICON_NONE.
    if (iconId <= ICON_BLANK || iconId >= CIconContainer::ICONS)
        return m_layout.isLarge() ? LARGE_WIDTH : MIN_WIDTH;
    // On a medium display, the background picture of a full-width line shows the call state, so it needs no icon.
    if (m_layout.kind == DisplayLayout::medium && CIconContainer::isCallState(iconId) &&
        (!displayState.phoneHasTwoColumns || displayState.nativeMode))
        return 0;

    const std::string name = CIconContainer::getIconImageNameByType(iconId, state, m_layout.kind);
    int width = 0, height = 0;
    // The width may only be compared after GetImageSize() has filled it in.
    if (name.empty() || !m_surface->GetImageSize(name, &width, &height) || width > box.width())
        return 0;
    // A picture 12 wide takes 16, with 2 free on each side; one 20 wide takes 22, with 1 on each
    // side.
    const int taken = std::max(width + 2, MIN_WIDTH);
    const int left = alignedLeft(alignment, box, taken) + (taken - width) / 2;
    m_surface->DrawImage(name, left, box.top + (box.height() - height) / 2);
    return taken;
}

int CWidget::drawBackgroundImage(bool drawBackground) {
    if (m_layout.kind != DisplayLayout::medium)
        return 0;
    std::string name;
    CRect crop;
    if (getBackgroundImage(name, crop) == 0 || name.empty())
        return 0;
    if (name.find("background") == std::string::npos)
        return m_surface->DrawImageAt(crop, name, true) == 0;
    // If the caller does not want the background drawn, the result is still 1, as after a
    // successful drawing.
    return !drawBackground || m_surface->DrawImageAt(crop, name, false) == 0;
}

int CWidget::drawDdbImage(const QImage& picture, int alignment, const CRect& box) {
    constexpr int MAX_WIDTH = 73, MAX_HEIGHT = 23;  // the size of a soft key
    if (picture.isNull())
        return 0;
    // A larger picture is cropped to its top left part, not scaled: 80 x 30 in a box of 100 x 20
    // becomes 73 x 20.
    const int width = std::min({picture.width(), MAX_WIDTH, box.width()});
    const int height = std::min({picture.height(), MAX_HEIGHT, box.height()});
    m_surface->DrawQImage(alignedLeft(alignment, box, width), box.top + (box.height() - height) / 2,
                          picture.copy(0, 0, width, height));
    return width;
}

int CWidget::drawWbmp(const TwoColourPicture& picture, int alignment, const CRect& box) {
    if (!picture.rows)
        return 0;
    const int width = std::min(picture.width, box.width());
    const int height = std::min(picture.height, box.height());
    const int left = alignedLeft(alignment, box, width);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            m_surface->DrawPoint(left + x, box.top + y, picture.isWhite(x, y) ? COLOUR_WHITE : COLOUR_BLACK);
    // Returns the last row drawn, not a width as the other functions do: top 5 and height 10 give
    // 14.
    return box.top + height - 1;
}
