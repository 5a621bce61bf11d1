// The web page that the browser shows. The browser's tasks draw it line by line into a back buffer, and
// CWebPanel::setScrollPosition makes the changes visible.
//
// A page has 96 lines, each as high as a line of a list, and clips what is outside. Coordinates are pixels from the top
// left corner of the page, colours are 0xRRGGBB. Thread-safe.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

#include "manager/graphics/display/geometry.h"

class QImage;

constexpr int BROWSER_LINES = 96;

// Copies what was drawn since the last call to the visible page. The caller repaints the browser's panel.
void showBrowserPage();
// Returns the visible page, which is white at first. Read it under the display lock.
std::shared_ptr<const QImage> shownBrowserPage();

// Called by CWebPanel after painting some lines of the page, with `firstLine` at (x, y) of the panel. Records the texts
// of these lines, so that tests can read them (CQTSurface::recordText).
void recordBrowserTexts(int x, int y, int firstLine, int lines);

struct BrowserRow {
    std::u16string text;
    int line = 0;          // of the page, from 0
    char alignment = 'L';  // 'L' left, 'C' centre or 'R' right
    bool underlined = false;
    bool oneLine = false;  // a long text is clipped instead of wrapped
    // The cursor is before this unit of the text; -1 for none. A text with a cursor is not wrapped.
    int cursor = -1;
    uint32_t textColour = 0x000000;
    uint32_t background = 0xffffff;
};
// Returns the number of lines that the text will occupy. `hasIcon` is false for DrawBrowserTextRow, and true for the
// other functions below, which draw an icon before the text.
int browserRowLines(const BrowserRow& row, bool hasIcon = false);
// Draw a text, which may be wrapped into several lines. Return the number of the line below it.
int DrawBrowserTextRow(const BrowserRow& row);
int DrawBrowserIconRow(const BrowserRow& row);                 // a link that calls a number
int DrawBrowserRow(const BrowserRow& row);                     // a link that saves a contact
int DrawBrowserCheckRow(const BrowserRow& row, bool checked);  // a radio button: one choice of several
int DrawBrowserFlagRow(const BrowserRow& row, bool checked);   // a check box

// Fills the page with a colour. On a black-and-white display, every colour except black becomes white.
void ClearScreenArea(uint32_t colour);
// Redraws the text of one line in these colours, or with both exchanged if `inverted` is set.
void DrawImageInverted(int line, bool inverted, uint32_t textColour, uint32_t background);

void DrawHLine(int x1, int x2, int y, uint32_t colour);
void DrawVLine(int x, int y1, int y2, uint32_t colour);
void SetDrawColor(int x, int y, int paletteIndex);  // draws a point in a colour of palette.h

// Draws a JPEG or PNG into an area with the top left corner (x, y), clipped to the area and to width x height. Returns
// the last line of the page that the picture covers. Logs a warning and returns -1 if the data cannot be decoded, the
// picture has more pixels than the area, or an argument is out of range.
int drawJPEGImage(const void* data, int x, int y, int width, int height, int areaWidth, int areaHeight, char alignment,
                  size_t length);

// A picture on the page, which occupies whole lines. It is empty if the data cannot be decoded, or if the picture has
// more pixels than the page.
class CBrowserImage {
public:
    CBrowserImage(const void* data, size_t size);  // a JPEG or PNG
    // A black-and-white picture, with `rows` as in TwoColourPicture. `size` is the number of bytes.
    CBrowserImage(int width, int height, const unsigned char* rows, size_t size);

    bool isEmpty() const { return !m_picture; }
    int lineCount() const;  // the number of lines that it occupies with its margins; 0 if it is empty

    // The position for draw(). The spaces are margins in pixels on both sides.
    int firstLine = 0;
    int verticalSpace = 0;
    int horizontalSpace = 0;
    char alignment = 'L';  // as in BrowserRow

    // Return the last line that the picture covers, or -1 if it is empty or firstLine is not on the page. If
    // focusedLine is one of its lines, that line is marked at both ends.
    int draw(int focusedLine) const;
    int drawClipped(const CRect& area, int focusedLine = -1) const;  // draws only within this part of the page

private:
    std::shared_ptr<const QImage> m_picture;
};
