// What widgets draw with: fonts, colours, texts, lines, rectangles and pictures, on the painter of the widget that is
// being painted.
//
// Coordinates are pixels relative to that widget. Everything here runs under the display lock.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "core/text/unicodeChar.h"
#include "manager/graphics/display/alignment.h"
#include "manager/graphics/display/geometry.h"
#include "manager/graphics/display/palette.h"
#include "manager/graphics/surface/fontSizeCode.h"

class CWidget;
class QImage;
class QPainter;
class TextRecorder;

class CQTSurface {
public:
    static CQTSurface* getInstance();

    // Puts a finished widget into the picture, or takes it out; its children come and go with it.
    void AddItem(CWidget* widget);
    void RemoveItem(CWidget* widget);

    // The painter of the widget that is being painted; null for none. Each widget starts in the language's font.
    void SetPainter(QPainter* painter);
    QPainter* painter() const { return m_painter; }

    // Learns of everything that is drawn; null for nobody.
    void setRecorder(TextRecorder* recorder) { m_recorder = recorder; }

    // --- Fonts. Every task has a size of its own; the family follows the language. ---
    // The named language's font from now on, for all tasks. Called while painting, it only lasts for that widget.
    void SelectLanguageFont(std::string_view language);
    void SelectLanguageFontByName(const UNICODE_CHAR* language);  // without a name: that of the phone's language
    void SetFontSize(int code);                                   // a FontSizeCode, or pixels
    void ResetFontSize() { SetFontSize(FONT_ORDINARY); }
    // While painting: no larger than a line in the box has room for, and a little smaller for too wide a text.
    void FitFont(const CRect& box, std::u16string_view text = {});
    int GetFontPixelSize();
    bool IsFontFamily();  // whether the "Large" font is in use
    int GetTextHeight();
    int GetTextAscent();
    // In pixels, in the caller's font. A negative length: the whole text. 1 for a null text of unknown length, else 0.
    int MeasureText(int* width, int* height, int length, const UNICODE_CHAR* text);
    int textWidth(std::u16string_view text);

    // --- Drawing: 0 when done, 1 without a painter ---
    int DrawLine(int x1, int y1, int x2, int y2, int colour);
    int FillRect(int x, int y, int width, int height, int border, int fill);  // covers width x height with its border
    int DrawPoint(int x, int y, int colour);
    int DrawText(int x, int baseline, int length, const UNICODE_CHAR* text, int colour, int letterSpacing = 0);
    // Over a text that was drawn in that colour: the part of it in the area, in the opposite one.
    int InvertText(int x, int baseline, std::u16string_view text, const CRect& area, int colour);
    int DrawQImage(int x, int y, const QImage& picture);
    // A text that stands in such a picture, for whoever reads the display.
    void noteText(int x, int baseline, std::u16string_view text);
    int DrawImageData(const void* data, size_t size);

    // --- Pictures by name ("res://..."), decoded once ---
    void forgetPictures();  // another display has other forms of them
    bool GetImageSize(const std::string& name, int* width, int* height);
    int DrawImage(const std::string& name, int x, int y);
    // With its corner at that of the rectangle, or, with atRect false, the part of a full-screen picture that lies
    // there.
    int DrawImageAt(const CRect& rect, const std::string& name, bool atRect);
    int DrawIcon(int iconId, bool state, int x, int y, bool blackAndWhite = false);
    // These answer the width used, 16 when there is no such picture.
    int DrawImageAligned(const std::string& name, int alignment, const CRect& box);
    int DrawIconAligned(int iconId, int alignment, const CRect& box, bool state);

private:
    CQTSurface() = default;

    void prepareFor(std::u16string_view text, int colour, int letterSpacing);
    const QImage* namedPicture(const std::string& name);

    QPainter* m_painter = nullptr;
    TextRecorder* m_recorder = nullptr;
};
