// What widgets draw with: fonts, colours, texts, lines, rectangles and pictures.
//
// Coordinates are pixels from the corner of the widget that is being painted. Colours are indexes of the palette
// (palette.h). Call the drawing operations under the display lock, from CWidget::draw. Of the others, only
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

    // Put a widget on the display, or take it off. Its children come and go with it.
    void AddItem(CWidget* widget);
    void RemoveItem(CWidget* widget);

    // The scene sets the painter before it paints a widget, and null afterwards. Each widget starts with the ordinary
    // size and the font of the phone's language.
    void SetPainter(QPainter* painter);

    // The recorder is told of everything that is drawn from now on. Null: nobody is.
    void setRecorder(TextRecorder* recorder) { m_recorder = recorder; }

    // --- Fonts. Every task has its own size; the font family follows the phone's language ---
    // Changes the font of all tasks, but repaints nothing. Within CWidget::draw it only changes the font for the rest
    // of that widget. `language` is a LanguageFont::name, such as "Korean"; any other text means the default font.
    void SelectLanguageFont(std::string_view language);
    // Does the same. Null or "": the rest of the widget that is being painted has the font of all tasks again.
    void SelectLanguageFontByName(const UNICODE_CHAR* language);
    void SetFontSize(int code);  // a FontSizeCode, or pixels
    void ResetFontSize() { SetFontSize(FONT_ORDINARY); }
    // Makes the font as small as the height of the box needs. If the text is too wide, the font also shrinks for
    // it, but stays readable. The font never becomes larger.
    void FitFont(const CRect& box, std::u16string_view text = {});
    int GetFontPixelSize();
    bool IsFontFamily();  // in spite of its name: the font in use leaves no room above its capital letters
    int GetTextHeight();  // of a line of text, in pixels
    int GetTextAscent();  // from the top of a line of text to its base line, in pixels
    // Measures the first `length` units of a text; a negative length means the whole text. Width and height may be
    // null. The result is 1 for a null text with a negative length, and otherwise 0.
    int MeasureText(int* width, int* height, int length, const UNICODE_CHAR* text);
    int textWidth(std::u16string_view text);

    // --- Drawing. The result is 0 when it is done, and 1 when there is no painter, text or picture ---
    int DrawLine(int x1, int y1, int x2, int y2, int colour);
    // The border is one pixel wide and lies inside of width x height. COLOUR_NONE: a transparent border, or no filling.
    int FillRect(int x, int y, int width, int height, int borderColour, int fillColour);
    int DrawPoint(int x, int y, int colour);
    // Draws the first `length` units of a text; 0 and negative lengths mean the whole text.
    int DrawText(int x, int baseline, int length, const UNICODE_CHAR* text, int colour, int letterSpacing = 0);
    // Draws the part of a text that lies in `area` again, as a cursor or a mark: black on white if the text was white,
    // otherwise white on black. The other arguments are those with which the text was drawn.
    int InvertText(int x, int baseline, std::u16string_view text, const CRect& area, int colour);
    int DrawQImage(int x, int y, const QImage& picture);
    // Draws nothing: tells the recorder that a picture has this text in it, so that a reader of the display finds it.
    void recordText(int x, int baseline, std::u16string_view text);
    int DrawImageData(const void* data, size_t size);  // a JPEG or PNG, at the widget's corner

    // --- The phone's own pictures, by a name such as "res://5311/icon/icon_handset.jpg" ---
    void clearPictures();  // call it when the display has changed: other displays have other forms of the pictures
    bool GetImageSize(const std::string& name, int* width, int* height);  // false: there is no such picture
    int DrawImage(const std::string& name, int x, int y);
    // atRect: draws the picture at the corner of `rect`. Otherwise `rect` is the widget's place on the screen: draws
    // the part that belongs there, of a picture as large as the screen.
    int DrawImageAt(const CRect& rect, const std::string& name, bool atRect);
    // isSelected: the form for a selected line. blackAndWhite: the form without colours, also on a colour display.
    int DrawIcon(int iconId, bool isSelected, int x, int y, bool blackAndWhite = false);
    // Unlike the others, these return the width that the picture takes: 16 pixels when there is no such picture, 0 for
    // ICON_NONE.
    int DrawImageAligned(const std::string& name, int alignment, const CRect& box);
    int DrawIconAligned(int iconId, int alignment, const CRect& box, bool isSelected);

private:
    friend class NeverDestroyed<CQTSurface>;
    CQTSurface() = default;

    void prepareFor(std::u16string_view text, int colour, int letterSpacing);  // sets font, colour and direction
    const QImage* namedPicture(const std::string& name);                       // decoded when first used

    QPainter* m_painter = nullptr;
    TextRecorder* m_recorder = nullptr;
};
