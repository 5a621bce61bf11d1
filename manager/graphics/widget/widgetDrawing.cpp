// What widgets draw in draw(): texts with cursor or mark, icons and pictures.
#include <QImage>
#include <QPainter>
#include <algorithm>

#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/line/iconContainer.h"
#include "manager/graphics/surface/textFit.h"
#include "manager/graphics/widget/cursorTask.h"
#include "manager/graphics/widget/widget.h"

namespace {

int alignedLeft(int alignment, const CRect& box, int width) {
    const int room = box.width() - width;
    if (room <= 0 || alignment == ALIGN_LEFT)
        return box.left;
    return alignment == ALIGN_RIGHT ? box.left + room : alignment == ALIGN_CENTRE ? box.left + room / 2 : box.left;
}

std::u16string_view withoutStart(std::u16string_view text, const CRect& box) {
    return text.substr(unitsToSkip(text, box.width(), true));
}

}  // namespace

// Base line of a text in its box: centred, or at the height given by setTextTop where the box has room for it.
int CWidget::baseline(const CRect& box) const {
    const int lineHeight = m_surface->GetTextHeight();
    const int ascent = m_surface->GetTextAscent();
    const bool fits = ascent <= m_textTop && box.height() >= lineHeight - ascent + m_textTop;
    if (m_textTop >= 0 && (fits || box.height() < lineHeight || m_surface->IsFontFamily()))
        return box.top + m_textTop;
    return box.top + ascent + std::max(0, (box.height() - lineHeight) / 2);
}

int CWidget::drawTextRun(const TextRun& run) {
    TextRun shown = run;
    if (run.cursor != NO_CURSOR)
        shown.text = run.text.substr(std::min<size_t>(run.start, run.text.size()));
    if (m_textColour != 0)
        shown.colour = m_textColour;
    else if (m_textBackgroundColour != 0)
        shown.colour = COLOUR_WHITE;

    const int width = m_surface->textWidth(shown.text);
    const int left = alignedLeft(run.alignment, run.box, width);
    const int bottom = baseline(run.box);
    const int top = bottom - m_surface->GetTextAscent();
    const int length =
        run.cursor == BLOCK_CURSOR ? static_cast<int>(shown.text.size()) : unitsThatFit(shown.text, run.box.width());
    int result = 1;
    if (length > 0)
        result = m_surface->DrawText(left, bottom, length, shown.text.data(), shown.colour, run.letterSpacing);

    const int cursor = std::max(0, run.cursorPosition - run.start);
    if (run.cursor == LINE_CURSOR)
        drawLineCursor(shown, left + m_surface->textWidth(shown.text.substr(0, cursor)), top);
    else if (run.cursor == BLOCK_CURSOR)
        drawInvertedUnits(shown, left, top, cursor, 1);
    else if (run.markLength > 0)
        drawInvertedUnits(shown, left, top, run.markStart, run.markLength);
    return result == 0 ? width : 0;
}

void CWidget::drawLineCursor(const TextRun& run, int left, int ascentTop) {
    if (!CursorTask::getInstance()->cursorShown())
        return;
    const int x = std::clamp(left, run.box.left, run.box.right);
    m_surface->DrawLine(x, ascentTop + 1, x, ascentTop + m_surface->GetTextHeight() - 2, run.colour);
}

void CWidget::drawInvertedUnits(const TextRun& run, int left, int ascentTop, int first, int count) {
    if (first < 0 || first >= static_cast<int>(run.text.size()))
        return;
    const std::u16string_view units = run.text.substr(first, count);
    const int x = left + m_surface->textWidth(run.text.substr(0, first));
    const bool dark = run.colour != COLOUR_WHITE;
    const int ground = dark ? COLOUR_BLACK : COLOUR_WHITE;
    m_surface->FillRect(x, ascentTop, m_surface->textWidth(units), m_surface->GetTextHeight(), ground, ground);
    m_surface->DrawText(x, ascentTop + m_surface->GetTextAscent(), static_cast<int>(units.size()), units.data(),
                        dark ? COLOUR_WHITE : COLOUR_BLACK);
}

int CWidget::drawFieldText(int field, int alignment, bool endVisible, const CRect& box, int colour, int letterSpacing) {
    if (!validField(field))
        return 0;
    const Field& drawn = m_fields[field];
    if (drawn.textId >= FIRST_TEXT_ID)
        return drawMLSText(drawn.textId, alignment, endVisible, box, colour);

    const bool edited = field == m_editField;
    if (edited && (m_cursorMode != NO_CURSOR || m_pauseEdit))
        return drawEditedField(drawn, alignment, box, colour);

    const std::u16string text = edited && m_password ? std::u16string(drawn.text.size(), u'*') : drawn.text;
    TextRun run{.text = text, .alignment = alignment, .box = box, .colour = colour, .letterSpacing = letterSpacing};
    run.markStart = drawn.markStart;
    run.markLength = drawn.markLength;
    if (endVisible)
        run.text = withoutStart(text, box);
    return drawTextRun(run);
}

// The character that may still change stays readable in a password.
std::u16string CWidget::shownEditText(const Field& field) const {
    if (!m_password)
        return field.text;
    std::u16string masked(field.text.size(), u'*');
    if (m_cursorMode == BLOCK_CURSOR && m_cursorPosition >= 0 && m_cursorPosition < static_cast<int>(masked.size()))
        masked[m_cursorPosition] = field.text[m_cursorPosition];
    return masked;
}

int CWidget::drawEditedField(const Field& field, int alignment, const CRect& box, int colour) {
    const std::u16string text = shownEditText(field);
    if (!m_pauseEdit)
        scrollToCursor(text, box);
    TextRun run{.text = text, .alignment = alignment, .box = box, .colour = colour};
    run.start = std::max(0, m_scrollOffset);
    if (m_pauseEdit) {
        run.text.remove_prefix(std::min<size_t>(run.start, run.text.size()));
    } else {
        run.cursor = m_cursorMode;
        run.cursorPosition = m_cursorPosition;
    }
    return drawTextRun(run);
}

// Chooses the first character on display so that the cursor stays in view with room for the next one.
void CWidget::scrollToCursor(std::u16string_view text, const CRect& box) {
    const int cell = m_surface->textWidth(u"@");
    if (m_surface->textWidth(text) + cell <= box.width()) {
        m_scrollOffset = 0;
    } else if (m_scrollOffset < 0) {
        m_scrollOffset = unitsToSkip(text, box.width() - cell, false);
        m_cursorMoved = true;
    }
    if (m_scrollOffset > 0 || m_cursorMoved) {
        const int offset = std::min<int>(m_scrollOffset, static_cast<int>(text.size()));
        const int visible = unitsThatFit(text.substr(offset), box.width() - cell);
        if (m_cursorPosition < offset)
            m_scrollOffset = m_cursorPosition;
        else if (m_cursorPosition > offset + visible)
            m_scrollOffset = m_cursorPosition - visible;
    }
    m_cursorMoved = false;
}

int CWidget::drawMLSText(int textId, int alignment, bool endVisible, const CRect& box, int colour) {
    const UNICODE_CHAR* known = languageText(textId);
    const std::u16string_view text = known ? known : u"";
    return drawTextRun(
        {.text = endVisible ? withoutStart(text, box) : text, .alignment = alignment, .box = box, .colour = colour});
}

int CWidget::drawFieldIcon(int iconId, int alignment, const CRect& box, bool state) {
    constexpr int LEAST_WIDTH = 16;
    if (iconId == -1)
        return 0;
    if (iconId <= 0 || iconId >= CIconContainer::ICONS)
        return LEAST_WIDTH;
    // One display shows call states as icons only beside the lamps of a module.
    if (m_layout.kind == DisplayLayout::medium && CIconContainer::isCallState(iconId) &&
        (!displayState.hasButtonModule || displayState.nativeMode))
        return 0;

    const std::string name = CIconContainer::getIconImageNameByType(iconId, state, m_layout.kind);
    int width = 0, height = 0;
    if (name.empty() || !m_surface->GetImageSize(name, &width, &height))
        return 0;
    const int taken = std::max(width + 2, LEAST_WIDTH);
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
    return !drawBackground || m_surface->DrawImageAt(crop, name, false) == 0;
}

int CWidget::drawDdbImage(const QImage& picture, int alignment, const CRect& box) {
    constexpr int WIDEST = 73, HIGHEST = 23;  // of a soft key
    if (picture.isNull())
        return 0;
    const int width = std::min({picture.width(), WIDEST, box.width()});
    const int height = std::min({picture.height(), HIGHEST, box.height()});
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
    const int rowBytes = (picture.width + 7) / 8;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const bool white = picture.rows[y * rowBytes + x / 8] & (0x80 >> x % 8);
            m_surface->DrawPoint(left + x, box.top + y, white ? COLOUR_WHITE : COLOUR_BLACK);
        }
    return box.top + height - 1;
}
