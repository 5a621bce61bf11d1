// The web page that the browser shows. The browser's tasks draw it line by line into a picture that is not yet visible;
// CWebPanel::setScrollPosition then shows the changes.
//
// A page has 96 lines, each as high as a line of a list. What lies outside of it is cut off. Places are pixels from the
// corner of the page, colours are 0xRRGGBB. Any task may call these functions.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

#include "manager/graphics/display/geometry.h"

class QImage;

constexpr int BROWSER_LINES = 96;

// Takes what was drawn since the last call into the visible page, which the browser's panel shows when it is next
// painted.
void showBrowserPage();
// The visible page, white at first. Read it under the display lock.
std::shared_ptr<const QImage> shownBrowserPage();

// CWebPanel calls this when it has painted some lines of the page, with `firstLine` at (x, y) of the panel. Tests can
// then read the texts of these lines (CQTSurface::recordText).
void recordBrowserTexts(int x, int y, int firstLine, int lines);

struct BrowserRow {
    std::u16string text;
    int line = 0;          // of the page, from 0
    char alignment = 'L';  // 'L' left, 'C' centre or 'R' right
    bool underlined = false;
    bool oneLine = false;  // a text that is too long is cut, not wrapped
    int cursor = -1;       // stands before this unit of the text; -1: none. A text with a cursor is not wrapped
    uint32_t textColour = 0x000000;
    uint32_t ground = 0xffffff;
};
// How many lines of the page the text will take. `hasIcon`: with an icon before it; only DrawBrowserTextRow draws none.
int browserRowLines(const BrowserRow& row, bool hasIcon = false);
// These draw a text, which may take several lines. They return the number of the line below it.
int DrawBrowserTextRow(const BrowserRow& row);
int DrawBrowserIconRow(const BrowserRow& row);                 // a link that calls a number
int DrawBrowserRow(const BrowserRow& row);                     // a link that saves a contact
int DrawBrowserCheckRow(const BrowserRow& row, bool checked);  // a radio button: one choice of several
int DrawBrowserFlagRow(const BrowserRow& row, bool checked);   // a check box

// Fills the whole page with a colour. A black-and-white display gets white, unless the colour is black.
void ClearScreenArea(uint32_t colour);
// Draws the text of one line again, in these colours. `inverted` exchanges the colours.
void DrawImageInverted(int line, bool inverted, uint32_t textColour, uint32_t ground);

void DrawHLine(int x1, int x2, int y, uint32_t colour);
void DrawVLine(int x, int y1, int y2, uint32_t colour);
void SetDrawColor(int x, int y, int paletteIndex);  // draws one point, in a colour of palette.h

// Draws a JPEG or PNG into the area whose corner is (x, y), cut to the area and to width x height. Returns the last
// line of the page that the picture covers. -1: the bytes cannot be decoded, the picture has more pixels than the area,
// or a number is out of range; the log says so.
int drawJPEGImage(const void* data, int x, int y, int width, int height, int areaWidth, int areaHeight, char alignment,
                  size_t length);

// A picture on the page. It covers whole lines. It stays empty when the data cannot be decoded, or when the picture has
// more pixels than the page.
class CBrowserImage {
public:
    CBrowserImage(const void* data, size_t size);  // a JPEG or PNG
    // A black-and-white picture, with its pixels as in TwoColourPicture. `size` is the number of bytes.
    CBrowserImage(int width, int height, const unsigned char* rows, size_t size);

    bool isEmpty() const { return !m_picture; }
    int lineCount() const;  // how many lines the picture covers, with the spaces around it; 0 when it is empty

    // Where draw() puts the picture. The spaces are pixels on each side of it.
    int firstLine = 0;
    int verticalSpace = 0;
    int horizontalSpace = 0;
    char alignment = 'L';  // as in BrowserRow

    // These return the last line that the picture covers, or -1 when it is empty or firstLine is not on the page. If
    // focusedLine is one of its lines, that line gets a mark at both ends.
    int draw(int focusedLine) const;
    int drawClipped(const CRect& area, int focusedLine = -1) const;  // draws only within this part of the page

private:
    std::shared_ptr<const QImage> m_picture;
};
