#include "manager/graphics/screen/browserPage.h"

#include <QPainter>
#include <algorithm>
#include <array>
#include <utility>

#include "core/modelType.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/surface/pictureDecoder.h"
#include "manager/graphics/surface/qtSurface.h"
#include "manager/graphics/surface/taskFont.h"
#include "manager/graphics/surface/textWrap.h"

namespace {

constexpr uint32_t WHITE = 0xffffff;
constexpr uint32_t BLACK = 0x000000;
constexpr int MARGIN = 2;
constexpr int ICON_WIDTH = 24;

struct Page {
    QImage picture;
    int lineHeight = 1;
    bool colour = true;
    std::array<bool, BROWSER_LINES> inverted{};
};

// Both under the display lock.
Page& page() {
    static Page drawn = [] {
        const DisplayLayout& layout = displayLayout(eModelType, ScreenStyle::ordinary);
        Page made{.lineHeight = layout.listBox[0].height(), .colour = layout.colour};
        made.picture = QImage(layout.webImage.width(), BROWSER_LINES * made.lineHeight, QImage::Format_RGB32);
        made.picture.fill(QColor::fromRgb(WHITE));
        return made;
    }();
    return drawn;
}
std::shared_ptr<const QImage> shown;

uint32_t shownColour(uint32_t colour) {
    if (page().colour)
        return colour;
    return qGray(colour) < 128 ? BLACK : WHITE;
}

QRect lineRect(int line) {
    return {0, line * page().lineHeight, page().picture.width(), page().lineHeight};
}

// Paints on the page, in the font of the lists.
class PagePainter {
public:
    PagePainter() : m_painter(&page().picture) { CQTSurface::getInstance()->SetPainter(&m_painter); }
    ~PagePainter() { CQTSurface::getInstance()->SetPainter(nullptr); }
    PagePainter(const PagePainter&) = delete;
    PagePainter& operator=(const PagePainter&) = delete;

    QPainter* operator->() { return &m_painter; }

private:
    QPainter m_painter;
};

int alignedLeft(char alignment, int left, int room, int width) {
    if (alignment == 'R')
        return left + std::max(0, room - width);
    return alignment == 'C' ? left + std::max(0, (room - width) / 2) : left;
}

void drawTextLine(PagePainter& painter, const BrowserRow& row, std::u16string_view text, int line, int indent) {
    CQTSurface& surface = *CQTSurface::getInstance();
    const QRect box = lineRect(line).adjusted(indent, 0, -MARGIN, 0);
    const int left = alignedLeft(row.alignment, box.left(), box.width(), surface.textWidth(text));
    const int baseline = box.top() + (box.height() - surface.GetTextHeight()) / 2 + surface.GetTextAscent();
    QFont font = TaskFont::ofCaller().font();
    font.setUnderline(row.underlined);
    painter->setFont(font);
    painter->setPen(QColor::fromRgb(shownColour(row.textColour)));
    painter->drawText(left, baseline, QString::fromUtf16(text.data(), text.size()));
    if (row.cursor >= 0) {
        const int x = left + surface.textWidth(text.substr(0, row.cursor));
        painter->drawLine(x, box.top() + 2, x, box.bottom() - 2);
    }
}

constexpr int NO_ICON = -1;

int drawRow(const BrowserRow& row, int iconId) {
    DisplayLock lock;
    PagePainter painter;
    const int indent = MARGIN + (iconId == NO_ICON ? 0 : ICON_WIDTH);
    std::vector<std::u16string> lines = {row.text};
    if (!row.oneLine && !row.text.empty())
        lines = wrapText(row.text, page().picture.width() - indent - MARGIN);

    int line = row.line;
    for (const std::u16string& text : lines) {
        if (line < 0 || line >= BROWSER_LINES)
            break;
        page().inverted[line] = row.selected;
        painter->fillRect(lineRect(line), QColor::fromRgb(shownColour(row.ground)));
        if (line == row.line) {
            const CRect box = CRect::ofSize(MARGIN, line * page().lineHeight, ICON_WIDTH, page().lineHeight);
            CQTSurface::getInstance()->DrawIconAligned(iconId, ALIGN_LEFT, box, row.selected);
        }
        drawTextLine(painter, row, text, line++, indent);
    }
    return line;
}

}  // namespace

std::shared_ptr<const QImage> shownBrowserPage() {
    DisplayLock lock;
    return shown;
}

void showBrowserPage() {
    DisplayLock lock;
    shown = std::make_shared<const QImage>(page().picture);  // copied when the next row is drawn
}

int DrawBrowserTextRow(const BrowserRow& row) {
    return drawRow(row, NO_ICON);
}

int DrawBrowserIconRow(const BrowserRow& row) {
    constexpr int HANDSET = 6;
    return drawRow(row, HANDSET);
}

int DrawBrowserRow(const BrowserRow& row) {
    constexpr int SAVE_CONTACT = 52;
    return drawRow(row, SAVE_CONTACT);
}

int DrawBrowserCheckRow(const BrowserRow& row, bool checked) {
    constexpr int OFF = 50, ON = 51;
    return drawRow(row, checked ? ON : OFF);
}

int DrawBrowserFlagRow(const BrowserRow& row, bool checked) {
    constexpr int OFF = 48, ON = 49;
    return drawRow(row, checked ? ON : OFF);
}

void ClearScreenArea(uint32_t colour) {
    DisplayLock lock;
    page().picture.fill(QColor::fromRgb(page().colour || colour == BLACK ? colour : WHITE));
    page().inverted.fill(false);
}

void DrawImageInverted(int line, bool inverted, uint32_t textColour, uint32_t ground) {
    DisplayLock lock;
    if (line < 0 || line >= BROWSER_LINES || std::exchange(page().inverted[line], inverted) == inverted)
        return;
    // Between the two colours lie those of the smooth edges, which are exchanged alike. Others, of icons, come out
    // wrong but go back to what they were.
    const QColor text = QColor::fromRgb(shownColour(textColour)), other = QColor::fromRgb(shownColour(ground));
    const int red = text.red() + other.red(), green = text.green() + other.green(), blue = text.blue() + other.blue();
    const auto exchanged = [](int sum, int part) { return (sum - part) & 0xff; };
    const QRect area = lineRect(line);
    for (int y = area.top(); y <= area.bottom(); ++y) {
        auto* pixels = reinterpret_cast<QRgb*>(page().picture.scanLine(y));
        std::transform(pixels, pixels + area.width(), pixels, [&](QRgb pixel) {
            return qRgb(exchanged(red, qRed(pixel)), exchanged(green, qGreen(pixel)), exchanged(blue, qBlue(pixel)));
        });
    }
}

void DrawHLine(int x1, int x2, int y, uint32_t colour) {
    DisplayLock lock;
    PagePainter painter;
    painter->fillRect(x1, y, x2 - x1 + 1, 1, QColor::fromRgb(shownColour(colour)));
}

void DrawVLine(int x, int y1, int y2, uint32_t colour) {
    DisplayLock lock;
    PagePainter painter;
    painter->fillRect(x, y1, 1, y2 - y1 + 1, QColor::fromRgb(shownColour(colour)));
}

void SetDrawColor(int x, int y, int paletteIndex) {
    DisplayLock lock;
    PagePainter painter;
    CQTSurface::getInstance()->DrawPoint(x, y, paletteIndex);
}

// --- Pictures ---

CBrowserImage::CBrowserImage(const void* data, size_t size) : m_picture(decodePicture(data, size)) {}

CBrowserImage::CBrowserImage(int width, int height, const unsigned char* rows) {
    if (!rows || width <= 0 || height <= 0 || width > LARGEST_PICTURE || height > LARGEST_PICTURE)
        return;
    m_picture = QImage(rows, width, height, (width + 7) / 8, QImage::Format_Mono).convertToFormat(QImage::Format_RGB32);
}

int CBrowserImage::draw(int focusedLine) const {
    constexpr int MARK = 2;
    DisplayLock lock;
    PagePainter painter;
    const int height = page().lineHeight;
    const int lines = std::max(1, (m_picture.height() + 2 * verticalSpace + height - 1) / height);
    const int lastLine = std::clamp(firstLine + lines - 1, 0, BROWSER_LINES - 1);
    for (int line = std::max(0, firstLine); line <= lastLine; ++line)
        painter->fillRect(lineRect(line), Qt::white);
    const int left =
        alignedLeft(alignment, horizontalSpace, page().picture.width() - 2 * horizontalSpace, m_picture.width());
    painter->drawImage(left, firstLine * height + verticalSpace, m_picture);
    if (focusedLine >= firstLine && focusedLine <= lastLine) {
        const QRect focused = lineRect(focusedLine);
        painter->fillRect(focused.left(), focused.top(), MARK, height, Qt::black);
        painter->fillRect(focused.right() - MARK + 1, focused.top(), MARK, height, Qt::black);
    }
    return lastLine;
}
