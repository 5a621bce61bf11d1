// The drawing functions for widgets: fonts, texts, lines, rectangles and pictures.
//
// Coordinates are pixels from the top left corner of the widget that is being painted. Colours are indexes into the
// palette (palette.h). Call the drawing functions from CWidget::draw, under the display lock. Of the others, only
// setRecorder() needs the lock.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "core/text/unicodeChar.h"
#include "manager/graphics/display/alignment.h"
#include "manager/graphics/display/geometry.h"
#include "manager/graphics/display/palette.h"
#include "manager/graphics/surface/fontSizeCode.h"
#include "platform/lifetime/neverDestroyed.h"

class CWidget;
class QImage;
class QPainter;
class TextRecorder;

class CQTSurface {
public:
    static CQTSurface* getInstance();

    // Add a widget with its children to the display, or remove it.
    void AddItem(CWidget* widget);
    void RemoveItem(CWidget* widget);

    // Called by the scene before it paints a widget, and with nullptr afterwards. Each widget starts with the ordinary
    // text size and the font of the phone's language.
    void SetPainter(QPainter* painter);

    // Sets a recorder for the texts that are drawn, and for what is drawn over them. nullptr for none.
    void setRecorder(TextRecorder* recorder) { m_recorder = recorder; }

    // --- Fonts. Every task has its own text size; the font family depends on the phone's language ---
    // Changes the font of all tasks, but repaints nothing. Within CWidget::draw, changes only the font for the rest of
    // this widget. `language` is a LanguageFont::name, such as "Korean"; any other text selects the default font.
    void SelectLanguageFont(std::string_view language);
    // Does the same, but nullptr or "" restores the font of all tasks for the rest of the widget.
    void SelectLanguageFontByName(const UNICODE_CHAR* language);
    void SetFontSize(int code);  // a FontSizeCode, or pixels
    void ResetFontSize() { SetFontSize(FONT_ORDINARY); }
    // Shrinks the font until a line fits into the height of the box, and then until the text fits into the width, but
    // only as far as it stays readable. Never enlarges the font.
    void FitFont(const CRect& box, std::u16string_view text = {});
    int GetFontPixelSize();
    bool IsFontFamily();  // true if lines in the current font have no space above the capital letters
    int GetTextHeight();  // of a line, in pixels
    int GetTextAscent();  // from the top of a line to its baseline, in pixels
    // Measures the first `length` units of a text, or the whole text if `length` is negative. width and height may be
    // nullptr. Returns 0, or 1 if `text` is nullptr and `length` is negative.
    int MeasureText(int* width, int* height, int length, const UNICODE_CHAR* text);
    int textWidth(std::u16string_view text);

    // --- Drawing. Returns 0 on success, and 1 if there is no painter, text or picture ---
    int DrawLine(int x1, int y1, int x2, int y2, int colour);
    // The border is one pixel wide, and inside of width x height. COLOUR_NONE makes the border or the area transparent.
    int FillRect(int x, int y, int width, int height, int borderColour, int fillColour);
    int DrawPoint(int x, int y, int colour);
    // Draws the first `length` units of a text, or the whole text if `length` is 0 or negative.
    int DrawText(int x, int baseline, int length, const UNICODE_CHAR* text, int colour, int letterSpacing = 0);
    // Redraws the part of a text within `area` as a cursor or a mark: black on white if the text is white, otherwise
    // white on black. The other arguments are those with which the text was drawn.
    int InvertText(int x, int baseline, std::u16string_view text, const CRect& area, int colour);
    int DrawQImage(int x, int y, const QImage& picture);
    // Draws nothing: passes a text that is part of a picture to the recorder.
    void recordText(int x, int baseline, std::u16string_view text);
    int DrawImageData(const void* data, size_t size);  // a JPEG or PNG, in the widget's top left corner

    // --- The phone's own pictures, by a name such as "res://5311/icon/icon_handset.jpg" ---
    // Clears the cache. Call it when the type of the display has changed, since others have other versions of the
    // pictures.
    void clearPictures();
    bool GetImageSize(const std::string& name, int* width, int* height);  // returns false if there is no such picture
    int DrawImage(const std::string& name, int x, int y);
    // With atRect, draws the picture at the top left corner of `rect`. Otherwise, `rect` is the widget's position on
    // the screen, and this draws the part of a full-screen picture that is there.
    int DrawImageAt(const CRect& rect, const std::string& name, bool atRect);
    // isSelected: the version for a selected line. blackAndWhite: the version without colours, even on a colour
    // display.
    int DrawIcon(int iconId, bool isSelected, int x, int y, bool blackAndWhite = false);
    // Unlike the others, these return the width of the picture: 16 pixels if there is no such picture, 0 for ICON_NONE.
    int DrawImageAligned(const std::string& name, int alignment, const CRect& box);
    int DrawIconAligned(int iconId, int alignment, const CRect& box, bool isSelected);

private:
    friend class NeverDestroyed<CQTSurface>;
    CQTSurface() = default;

    void prepareFor(std::u16string_view text, int colour, int letterSpacing);  // sets font, colour and direction
    const QImage* namedPicture(const std::string& name);                       // decoded on first use

    QPainter* m_painter = nullptr;
    TextRecorder* m_recorder = nullptr;
};
