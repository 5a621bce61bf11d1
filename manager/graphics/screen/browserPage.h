// The page of the browser: drawn by the browser's tasks row by row into a picture of its own, and shown as a copy.
//
// A page has 96 lines, each as high as a row of a list. The row routines wrap a text that is too long, and answer the
// line below the last one drawn. What lies outside the page is cut off. Colours are 0xRRGGBB.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

#include "manager/graphics/display/geometry.h"

class QImage;

constexpr int BROWSER_LINES = 96;

// Hands over what has been drawn since the last time; the web panel does so whenever it is told where it stands.
void showBrowserPage();
// The page as last handed over; white before the first time. Read it under the display lock.
std::shared_ptr<const QImage> shownBrowserPage();

// Tells whoever reads the display which texts stand in that part of the page, once it is painted at (x, y).
void noteBrowserTexts(int x, int y, int firstLine, int lines);

struct BrowserRow {
    std::u16string text;
    int line = 0;
    char alignment = 'L';  // L, C or R
    bool underlined = false;
    bool oneLine = false;   // an input field
    bool selected = false;  // its colours are already exchanged
    int cursor = -1;        // before this unit; below 0: none
    uint32_t textColour = 0x000000;
    uint32_t ground = 0xffffff;
};
int browserRowLines(const BrowserRow& row, bool hasIcon = false);  // how many it will take; all but a text row have one
int DrawBrowserTextRow(const BrowserRow& row);
int DrawBrowserIconRow(const BrowserRow& row);                 // a link that calls a number
int DrawBrowserRow(const BrowserRow& row);                     // a link that saves a contact
int DrawBrowserCheckRow(const BrowserRow& row, bool checked);  // one choice of several
int DrawBrowserFlagRow(const BrowserRow& row, bool checked);   // any choice of several

void ClearScreenArea(uint32_t colour);  // the whole page; on black and white anything but black is white
// Draws a line of text again: in these colours, or with the two exchanged.
void DrawImageInverted(int line, bool inverted, uint32_t textColour, uint32_t ground);

void DrawHLine(int x1, int x2, int y, uint32_t colour);  // the ends in either order
void DrawVLine(int x, int y1, int y2, uint32_t colour);
void SetDrawColor(int x, int y, int paletteIndex);  // one point

// A JPEG or PNG in the area whose corner is (x, y), cut to the area and to width x height. Answers the last line drawn;
// -1, after logging why, for bytes that are no picture or one with more pixels than the area.
int drawJPEGImage(const void* data, int x, int y, int width, int height, int areaWidth, int areaHeight, char alignment,
                  size_t length);

// A picture on the page, which covers whole lines. One with more pixels than the page is refused.
class CBrowserImage {
public:
    CBrowserImage(const void* data, size_t size);  // JPEG or PNG
    // Two colours, as TwoColourPicture; refused when the bytes are fewer than its rows need.
    CBrowserImage(int width, int height, const unsigned char* rows, size_t size);

    bool isEmpty() const { return !m_picture; }
    int lineCount() const;  // that it will cover, with its spaces

    int firstLine = 0;
    int verticalSpace = 0;
    int horizontalSpace = 0;
    char alignment = 'L';

    // Both answer the last line that it covers; the focused line is marked when it is among them.
    int draw(int focusedLine) const;
    int drawClipped(const CRect& area, int focusedLine = -1) const;  // only within that part of the page

private:
    std::shared_ptr<const QImage> m_picture;
};
