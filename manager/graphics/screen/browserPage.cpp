/*
 * Draws the browser's content into a back buffer and copies the touched lines to a front buffer,
 * from which the panel paints. Drawing goes through PagePainter, which takes the display lock,
 * marks the lines of its area as changed and points the surface at the page; nothing becomes
 * visible until showBrowserPage() runs. Text rows are split by linesOf(), painted line by line in
 * drawTextLine() and remembered in Page::texts, from which DrawImageInverted() redraws them and
 * recordBrowserTexts() reports them. Clearing the page or drawing a CBrowserImage drops the
 * records of the lines concerned.
 */
#include "manager/graphics/screen/browserPage.h"

#include <QPainter>
#include <algorithm>
#include <array>
#include <bitset>
#include <cstring>
#include <optional>

#include "core/log/eventLog.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/display/twoColourPicture.h"
#include "manager/graphics/screen/textMeasure.h"
#include "manager/graphics/screen/untrustedPicture.h"
#include "manager/graphics/surface/fontTable.h"
#include "manager/graphics/surface/qtRect.h"
#include "manager/graphics/surface/qtSurface.h"
#include "manager/graphics/surface/taskFont.h"
#include "manager/graphics/surface/textWrap.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr uint32_t WHITE = 0xffffff;
constexpr uint32_t BLACK = 0x000000;
constexpr int MARGIN = 2;

// A line as it was last drawn, to redraw it in other colours.
struct TextLine {
    BrowserRow row;
    int iconId = ICON_NONE;
    int indent = MARGIN;
};

// The picture of the page, which the display lock guards. Where possible, the lock is held for one line at a time, so
// that other tasks are not blocked for a whole page.
class Page {
public:
    // Creates the page on first use, and again whenever ordinaryLayout() returns another object,
    // since the buffers have the size of the layout. The new page is white and has no texts. Call
    // it with the display lock held, and do not keep the reference after releasing the lock.
    static Page& ofModel() {
        static NeverDestroyed<std::unique_ptr<Page>> page;
        const DisplayLayout& layout = ordinaryLayout();
        if (!*page || &(*page)->m_layout != &layout)
            page->reset(new Page(layout));
        return **page;
    }

    int width() const { return m_backBuffer.width(); }
    int lineHeight() const { return m_layout.listBox[0].height(); }
    QRect lineRect(int line) const { return {0, line * lineHeight(), width(), lineHeight()}; }
    // Clamped, so a position above or below the page gives its first or last line, and the result
    // can be used as an index without a check.
    int lineAt(int y) const { return std::clamp(y / lineHeight(), 0, BROWSER_LINES - 1); }

    bool hasColours() const { return m_layout.colour; }
    QColor colour(uint32_t wanted) const {
        constexpr int MIDDLE_GREY = 128;
        // Without colours, the grey value decides between black and white. Pure red, 0xff0000, has
        // the grey value 87 and becomes black; yellow, 0xffff00, has 215 and becomes white.
        return QColor::fromRgb(hasColours() ? wanted : qGray(wanted) < MIDDLE_GREY ? BLACK : WHITE);
    }

    // Marks each line that the area touches, even partly, because showChanges() copies whole lines
    // and skips unmarked ones.
    QImage& beginDrawing(const QRect& area) {
        for (int line = lineAt(area.top()); line <= lineAt(area.bottom()); ++line)
            m_changedLines[line] = true;
        return m_backBuffer;
    }

    void showChanges() {
        // Both buffers have the same size and format, so the pixels of one line of text can be
        // copied as a single block.
        const size_t bytes = m_backBuffer.bytesPerLine() * lineHeight();
        for (int line = 0; line < BROWSER_LINES; ++line)
            if (const int top = line * lineHeight(); m_changedLines[line])
                std::memcpy(m_frontBuffer->scanLine(top), m_backBuffer.constScanLine(top), bytes);
        m_changedLines.reset();
    }
    // The image is shared, not copied: showChanges() later writes into the same pixels, so a
    // reader needs the display lock for as long as it uses them.
    std::shared_ptr<const QImage> shown() const { return m_frontBuffer; }

    std::array<std::optional<TextLine>, BROWSER_LINES> texts;

private:
    explicit Page(const DisplayLayout& layout)
        : m_layout(layout), m_backBuffer(layout.webImage.width(), BROWSER_LINES * lineHeight(), QImage::Format_RGB32) {
        m_backBuffer.fill(Qt::white);
        m_frontBuffer = std::make_shared<QImage>(m_backBuffer.copy());
    }

    const DisplayLayout& m_layout;
    QImage m_backBuffer;
    std::shared_ptr<QImage> m_frontBuffer;
    std::bitset<BROWSER_LINES> m_changedLines;
};

// Makes the surface draw on the page while this object exists, clipped to the area and in the font of lists.
class PagePainter {
public:
    explicit PagePainter(const QRect& area) : m_painter(&Page::ofModel().beginDrawing(area)) {
        m_painter.setClipRect(area);
        CQTSurface::getInstance()->SetPainter(&m_painter);
    }
    ~PagePainter() { CQTSurface::getInstance()->SetPainter(nullptr); }
    PagePainter(const PagePainter&) = delete;
    PagePainter& operator=(const PagePainter&) = delete;

    QPainter* operator->() { return &m_painter; }

private:
    // The order of these members matters. The lock comes first, so it is held when the constructor
    // fetches the page, and it is released only after the painter has finished. Callers often hold
    // the display lock already, so a task must be able to take it repeatedly. Do not nest two
    // PagePainters: the inner one would leave the surface without a painter.
    DisplayLock m_lock;
    RowFont m_font;
    QPainter m_painter;
};

bool isLine(int line) {
    return line >= 0 && line < BROWSER_LINES;
}

int leftByLetter(char letter, int left, int room, int width) {
    // Letters other than 'R' and 'C' mean left.
    const Alignment alignment = letter == 'R' ? ALIGN_RIGHT : letter == 'C' ? ALIGN_CENTRE : ALIGN_LEFT;
    return alignedLeft(alignment, CRect::ofSize(left, 0, room, 0), width);
}

void fill(const QRect& area, uint32_t colour) {
    PagePainter painter(area);
    painter->fillRect(area, Page::ofModel().colour(colour));
}

// On a black-and-white display, returns the opposite of the background, so that the text stays visible.
QColor readableTextColour(const Page& page, const BrowserRow& row) {
    if (page.hasColours())
        return page.colour(row.textColour);
    return page.colour(row.background) == Qt::black ? Qt::white : Qt::black;
}

// Repaints the whole line, background included, so nothing of its former content remains. The
// record stored at the end holds all that is needed to repeat this in other colours.
void drawTextLine(const TextLine& line) {
    constexpr int CURSOR_MARGIN = 2;
    DisplayLock lock;
    Page& page = Page::ofModel();
    const BrowserRow& row = line.row;
    const QRect whole = page.lineRect(row.line);
    PagePainter painter(whole);
    CQTSurface& surface = *CQTSurface::getInstance();
    painter->fillRect(whole, page.colour(row.background));
    if (line.iconId != ICON_NONE) {
        const bool onBlack = !page.hasColours() && page.colour(row.background) == Qt::black;
        // The indent of a row with an icon is MARGIN plus the height of a line, so the icon gets a
        // box about as wide as it is high.
        surface.DrawIconAligned(line.iconId, ALIGN_LEFT, {MARGIN, whole.top(), line.indent, whole.bottom()}, onBlack);
    }

    const QRect box = whole.adjusted(line.indent, 0, -MARGIN, 0);
    const int left = leftByLetter(row.alignment, box.left(), box.width(), surface.textWidth(row.text));
    // Centres the text vertically: in a line of 20 pixels, a text 16 high with an ascent of 12 has
    // its baseline at 2 + 12 = 14 pixels below the top.
    const int baseline = box.top() + (box.height() - surface.GetTextHeight()) / 2 + surface.GetTextAscent();
    QFont font = TaskFont::ofCaller().font();
    font.setUnderline(row.underlined);
    painter->setFont(font);
    painter->setPen(readableTextColour(page, row));
    painter->drawText(left, baseline, inLegibleForms(row.text));
    if (row.cursor >= 0) {
        // The cursor stands after the width of the units before it. A cursor beyond the end of the
        // text is drawn at the end, because substr() stops there.
        const int x = left + surface.textWidth(std::u16string_view(row.text).substr(0, row.cursor));
        painter->drawLine(x, box.top() + CURSOR_MARGIN, x, box.bottom() - CURSOR_MARGIN);
    }
    page.texts[row.line] = line;
}

std::vector<WrappedLine> linesOf(const BrowserRow& row, int width) {
    constexpr size_t MAX_UNITS = 10000;  // more than fits on a page; wrapping the rest would only block the display
    const std::u16string text = row.text.substr(0, MAX_UNITS);
    // An empty text still gives one line, so an empty row takes up space on the page. A text with
    // a cursor stays whole, since the cursor counts units from the start of the unwrapped text.
    if (row.oneLine || row.cursor >= 0 || text.empty())
        return {{text}};
    DisplayLock lock;
    // Wrapping has to measure in the font that PagePainter draws with; otherwise lines could be
    // too long for the page.
    const RowFont font;
    return wrapText(text, width);
}

QRect firstLineRect() {
    DisplayLock lock;
    return Page::ofModel().lineRect(0);
}

int indentOf(bool hasIcon, const QRect& line) {
    return MARGIN + (hasIcon ? line.height() : 0);
}

int drawRow(const BrowserRow& row, int iconId) {
    const QRect size = firstLineRect();
    TextLine line = {row, iconId, indentOf(iconId != ICON_NONE, size)};
    for (const WrappedLine& wrapped : linesOf(row, size.width() - line.indent - MARGIN)) {
        if (!isLine(line.row.line))
            break;
        // Each record keeps just its own part of the text, so a single line of a wrapped row can
        // be redrawn later.
        line.row.text = wrapped.text;
        drawTextLine(line);
        // The icon appears on the first line only, but the indent stays, so the following lines
        // start below the text and not below the icon.
        line.iconId = ICON_NONE;
        ++line.row.line;
    }
    return line.row.line;
}

QRect pageRect() {
    const QRect line = firstLineRect();
    return {0, 0, line.width(), line.height() * BROWSER_LINES};
}

}  // namespace

void showBrowserPage() {
    DisplayLock lock;
    Page::ofModel().showChanges();
}

std::shared_ptr<const QImage> shownBrowserPage() {
    DisplayLock lock;
    return Page::ofModel().shown();
}

void recordBrowserTexts(int x, int y, int firstLine, int lines) {
    DisplayLock lock;
    const Page& page = Page::ofModel();
    for (int line = std::max(firstLine, 0); line < std::min(firstLine + lines, BROWSER_LINES); ++line)
        if (const auto& text = page.texts[line])
            CQTSurface::getInstance()->recordText(
                x + text->indent, y + (line - firstLine + 1) * page.lineHeight() - MARGIN, text->row.text);
}

// --- Rows ---

int browserRowLines(const BrowserRow& row, bool hasIcon) {
    const QRect size = firstLineRect();
    // Uses the same indent and wrapping as drawRow(), so keep the two in step. Lines that would
    // fall below the end of the page are counted too.
    return static_cast<int>(linesOf(row, size.width() - indentOf(hasIcon, size) - MARGIN).size());
}

int DrawBrowserTextRow(const BrowserRow& row) {
    return drawRow(row, ICON_NONE);
}

int DrawBrowserIconRow(const BrowserRow& row) {
    return drawRow(row, ICON_HANDSET);
}

int DrawBrowserRow(const BrowserRow& row) {
    return drawRow(row, ICON_SAVE_CONTACT);
}

int DrawBrowserCheckRow(const BrowserRow& row, bool checked) {
    return drawRow(row, checked ? ICON_RADIO_BUTTON_ON : ICON_RADIO_BUTTON_OFF);
}

int DrawBrowserFlagRow(const BrowserRow& row, bool checked) {
    return drawRow(row, checked ? ICON_CHECK_BOX_ON : ICON_CHECK_BOX_OFF);
}

void ClearScreenArea(uint32_t colour) {
    for (int line = 0; line < BROWSER_LINES; ++line) {
        DisplayLock lock;
        Page& page = Page::ofModel();
        // The colour is chosen before fill() applies its grey threshold, which would turn a dark
        // background such as 0x202020 black on a display without colours.
        fill(page.lineRect(line), page.hasColours() || colour == BLACK ? colour : WHITE);
        page.texts[line].reset();
    }
}

void DrawImageInverted(int line, bool inverted, uint32_t textColour, uint32_t background) {
    // Held from the check to the redrawing, so that no other task can clear the record in between.
    DisplayLock lock;
    if (!isLine(line) || !Page::ofModel().texts[line])
        return;
    TextLine text = *Page::ofModel().texts[line];
    text.row.textColour = inverted ? background : textColour;
    text.row.background = inverted ? textColour : background;
    drawTextLine(text);
}

// --- Lines and points ---

void DrawHLine(int x1, int x2, int y, uint32_t colour) {
    // A QRect made from two points includes both, so the ends may come in either order: 10 and 4
    // draw the seven pixels from 4 to 10.
    fill(QRect(QPoint(std::min(x1, x2), y), QPoint(std::max(x1, x2), y)), colour);
}

void DrawVLine(int x, int y1, int y2, uint32_t colour) {
    fill(QRect(QPoint(x, std::min(y1, y2)), QPoint(x, std::max(y1, y2))), colour);
}

void SetDrawColor(int x, int y, int paletteIndex) {
    fill(QRect(x, y, 1, 1), paletteColour(paletteIndex));
}

// --- Pictures ---

int drawJPEGImage(const void* data, int x, int y, int width, int height, int areaWidth, int areaHeight, char alignment,
                  size_t length) {
    if (!data || length == 0 || x < 0 || y < 0 || std::min({width, height, areaWidth, areaHeight}) <= 0) {
        logWarning("invalid arguments");
        return -1;
    }
    // Only the number of pixels is limited here, not each side: a picture of 200 x 20 passes for
    // an area of 100 x 50 and is cut to a width of 100 below. Decoding happens before the display
    // lock is taken, so it does not hold up other tasks.
    const QImage picture = decodeUntrustedPicture(data, length, areaWidth, areaHeight);
    if (picture.isNull()) {
        logWarning("uglBitmapBlt failed in drawJPEGImage.");
        return -1;
    }
    const QSize size = picture.size().boundedTo({width, height}).boundedTo({areaWidth, areaHeight});
    // The alignment uses the width after cutting. The painter clips to this rectangle, so the
    // right and bottom parts of a larger picture are lost; it is not scaled.
    const QRect area(QPoint(leftByLetter(alignment, x, areaWidth, size.width()), y), size);
    PagePainter painter(area);
    painter->drawImage(area.topLeft(), picture);
    return Page::ofModel().lineAt(area.bottom());
}

CBrowserImage::CBrowserImage(const void* data, size_t size) {
    const QRect page = pageRect();
    if (QImage picture = decodeUntrustedPicture(data, size, page.width(), page.height()); !picture.isNull())
        m_picture = std::make_shared<const QImage>(std::move(picture));
}

CBrowserImage::CBrowserImage(int width, int height, const unsigned char* rows, size_t size) {
    const QRect page = pageRect();
    if (!rows || !pixelCountFits(width, height, page.width(), page.height()))
        return;
    const int rowBytes = TwoColourPicture{width, height}.rowBytes();
    // QImage reads the rows without knowing the length of the buffer, so a buffer that is too
    // short must be rejected first.
    if (size < static_cast<size_t>(rowBytes) * height)
        return;
    QImage bits(rows, width, height, rowBytes, QImage::Format_Mono);
    bits.setColorTable({qRgb(0, 0, 0), qRgb(255, 255, 255)});
    // `bits` only refers to the caller's bytes. The conversion makes a copy of its own, so the
    // caller may free them afterwards.
    m_picture = std::make_shared<const QImage>(bits.convertToFormat(QImage::Format_RGB32));
}

int CBrowserImage::lineCount() const {
    const int spaces = 2 * std::clamp(verticalSpace, 0, pageRect().height());
    // Rounds up to whole lines: a height of 50 with 5 pixels of space above and below gives (10 +
    // 50 - 1) / 20 + 1 = 3 lines of 20 pixels. Clamping the space keeps the sum from overflowing.
    return m_picture ? (spaces + m_picture->height() - 1) / firstLineRect().height() + 1 : 0;
}

int CBrowserImage::draw(int focusedLine) const {
    const QRect page = pageRect();
    return drawClipped(CRect::ofSize(0, 0, page.width(), page.height()), focusedLine);
}

int CBrowserImage::drawClipped(const CRect& area, int focusedLine) const {
    constexpr int MARK = 2;
    if (!m_picture || !isLine(firstLine))
        return -1;
    DisplayLock lock;
    Page& page = Page::ofModel();
    const int above = std::clamp(verticalSpace, 0, pageRect().height());  // the spaces come from the network
    const int beside = std::clamp(horizontalSpace, 0, page.width());
    const int top = page.lineRect(firstLine).top();
    // Matches lineCount(), except that a picture reaching below the page ends at the last line.
    // The result describes the whole picture, even if `area` shows only a part of it.
    const int lastLine = page.lineAt(top + 2 * above + m_picture->height() - 1);
    const QRect covered = page.lineRect(firstLine).united(page.lineRect(lastLine));
    // Forgets the texts beneath the picture, so that DrawImageInverted() cannot paint an old one
    // over it.
    std::fill(page.texts.begin() + firstLine, page.texts.begin() + lastLine + 1, std::nullopt);

    PagePainter painter(covered.intersected(toQt(area)));
    painter->fillRect(covered, Qt::white);
    painter->drawImage(leftByLetter(alignment, beside, page.width() - 2 * beside, m_picture->width()), top + above,
                       *m_picture);
    if (focusedLine >= firstLine && focusedLine <= lastLine) {
        const QRect focused = page.lineRect(focusedLine);
        painter->fillRect(focused.left(), focused.top(), MARK, focused.height(), Qt::black);
        painter->fillRect(focused.right() - MARK + 1, focused.top(), MARK, focused.height(), Qt::black);
    }
    return lastLine;
}
