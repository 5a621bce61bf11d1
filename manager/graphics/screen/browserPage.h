// The page of the browser: drawn by the browser's tasks row by row into a picture of its own, and shown as a copy.
//
// A page has 96 lines, each as high as a row of a list. The row routines wrap a text that is too long, and answer the
// line below the last one drawn. What lies outside the page is cut off. Colours are 0xRRGGBB.
#pragma once

#include <QImage>
#include <cstdint>
#include <memory>
#include <string>

constexpr int BROWSER_LINES = 96;

// The page as last handed over; null before the first.
std::shared_ptr<const QImage> shownBrowserPage();
// Hands over what has been drawn. Call it once after all rows of a page, before the panel is told where it stands.
void showBrowserPage();

struct BrowserRow {
    std::u16string text;
    int line = 0;
    char alignment = 'L';  // L, C or R
    bool underlined = false;
    bool oneLine = false;   // an input field
    bool selected = false;  // its colours are already exchanged
    int cursor = -1;        // before this unit; -1: none
    uint32_t textColour = 0x000000;
    uint32_t ground = 0xffffff;
};
int DrawBrowserTextRow(const BrowserRow& row);
int DrawBrowserIconRow(const BrowserRow& row);                 // a link that calls a number
int DrawBrowserRow(const BrowserRow& row);                     // a link that saves a contact
int DrawBrowserCheckRow(const BrowserRow& row, bool checked);  // one choice of several
int DrawBrowserFlagRow(const BrowserRow& row, bool checked);   // any choice of several

void ClearScreenArea(uint32_t colour);  // the whole page; on black and white anything but black is white
// Exchanges the colours of a line that is already drawn, or gives it its own again.
void DrawImageInverted(int line, bool inverted, uint32_t textColour, uint32_t ground);

void DrawHLine(int x1, int x2, int y, uint32_t colour);
void DrawVLine(int x, int y1, int y2, uint32_t colour);
void SetDrawColor(int x, int y, int paletteIndex);  // one point

// A picture on the page, which covers whole lines.
class CBrowserImage {
public:
    CBrowserImage(const void* data, size_t size);                     // JPEG or PNG
    CBrowserImage(int width, int height, const unsigned char* rows);  // two colours, as TwoColourPicture

    bool isEmpty() const { return m_picture.isNull(); }

    int firstLine = 0;
    int verticalSpace = 0;
    int horizontalSpace = 0;
    char alignment = 'L';

    int draw(int focusedLine) const;  // answers the last line used; the focused line is marked when it is among them

private:
    QImage m_picture;
};
