/*
 * Carries out the drawing calls of widgets on the painter that the scene sets for one widget at a
 * time. Text calls take their font from the calling task's TaskFont, so measuring and drawing
 * agree, and picture calls go through one shared cache of decoded pictures. While a recorder is
 * set, texts and the opaque areas drawn over them are also reported to it. The drawing functions
 * do not lock, and rely on the caller's display lock to protect the painter, the recorder and the
 * cache.
 */
#include "manager/graphics/surface/qtSurface.h"

#include <QImage>
#include <QPainter>
#include <algorithm>

#include "core/product/modelType.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/line/iconContainer.h"
#include "manager/graphics/surface/pictureCache.h"
#include "manager/graphics/surface/pictureDecoder.h"
#include "manager/graphics/surface/qtRect.h"
#include "manager/graphics/surface/scene.h"
#include "manager/graphics/surface/taskFont.h"
#include "manager/graphics/surface/textPositions.h"
#include "manager/graphics/surface/textRecorder.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr int MISSING_PICTURE_WIDTH = 16;

QColor colourOf(int index) {
    return QColor::fromRgba(paletteColour(index));
}

CPixmapCache& cache() {
    static CPixmapCache pictures;
    return pictures;
}

int lengthOf(const UNICODE_CHAR* text) {
    return static_cast<int>(std::u16string_view(text).size());
}

// Black and white is obtained by asking for the icon name of the small display, whatever the
// actual display is.
std::string iconName(int iconId, bool isSelected, bool blackAndWhite) {
    const int kind = ordinaryLayout().kind;
    return CIconContainer::getIconImageNameByType(iconId, isSelected, blackAndWhite ? DisplayLayout::small : kind);
}

}  // namespace

CQTSurface* CQTSurface::getInstance() {
    static NeverDestroyed<CQTSurface> surface;
    return &*surface;
}

void CQTSurface::AddItem(CWidget* widget) {
    Scene::instance().add(widget);
}

void CQTSurface::RemoveItem(CWidget* widget) {
    Scene::instance().remove(widget);
}

// Runs before and after each widget, so that neither a borrowed language nor a text size leaks
// into the next widget or into later measurements. The language must be released first, since
// setSize() depends on the current font.
void CQTSurface::SetPainter(QPainter* painter) {
    DisplayLock lock;
    m_painter = painter;
    TaskFont& font = TaskFont::ofCaller();
    font.release();
    font.setSize(FONT_ORDINARY);
}

void CQTSurface::SelectLanguageFont(std::string_view language) {
    DisplayLock lock;
    // A painter is set only while a widget is being painted, so it tells a temporary change from
    // one for all tasks.
    if (m_painter)
        TaskFont::ofCaller().borrowLanguage(language);
    else
        TaskFont::selectLanguage(language);
}

void CQTSurface::SelectLanguageFontByName(const UNICODE_CHAR* language) {
    std::string name;
    // Units outside ASCII become '?', so a name made of them is still not empty and selects a font
    // instead of restoring the shared one.
    for (; language && *language; ++language)
        name += *language < 0x80 ? static_cast<char>(*language) : '?';
    // SelectLanguageFont() takes the lock again, so the lock must be recursive.
    DisplayLock lock;
    if (name.empty())
        TaskFont::ofCaller().release();
    else
        SelectLanguageFont(name);
}

void CQTSurface::SetFontSize(int code) {
    DisplayLock lock;
    TaskFont::ofCaller().setSize(code);
}

void CQTSurface::FitFont(const CRect& box, std::u16string_view text) {
    DisplayLock lock;
    TaskFont::ofCaller().fit(box.height(), text, box.width());
}

int CQTSurface::GetFontPixelSize() {
    DisplayLock lock;
    return TaskFont::ofCaller().pixelSize();
}

bool CQTSurface::IsFontFamily() {
    DisplayLock lock;
    return TaskFont::ofCaller().isLarge();
}

int CQTSurface::GetTextHeight() {
    DisplayLock lock;
    return TaskFont::ofCaller().lineHeight();
}

int CQTSurface::GetTextAscent() {
    DisplayLock lock;
    return TaskFont::ofCaller().ascent();
}

// The results are set to 0 first, so every early return leaves defined values. An empty text has
// height 0, but any other text has the height of one full line, whatever its letters. While the
// model is not set, everything measures 0.
int CQTSurface::MeasureText(int* width, int* height, int length, const UNICODE_CHAR* text) {
    if (width)
        *width = 0;
    if (height)
        *height = 0;
    if (!text)
        return length < 0;
    if (length < 0)
        length = lengthOf(text);
    if (length == 0 || eModelType == MODELTYPE_NOTSET)
        return 0;
    DisplayLock lock;
    TaskFont& font = TaskFont::ofCaller();
    if (width)
        *width = font.textWidth({text, static_cast<size_t>(length)});
    if (height)
        *height = font.lineHeight();
    return 0;
}

// Passes the length explicitly, since a view need not end with a null character. An empty view
// gives 0.
int CQTSurface::textWidth(std::u16string_view text) {
    int width = 0;
    MeasureText(&width, nullptr, static_cast<int>(text.size()), text.data());
    return width;
}

int CQTSurface::DrawLine(int x1, int y1, int x2, int y2, int colour) {
    if (!m_painter)
        return 1;
    m_painter->setPen(colourOf(colour));
    m_painter->drawLine(x1, y1, x2, y2);
    return 0;
}

int CQTSurface::FillRect(int x, int y, int width, int height, int border, int fill) {
    if (!m_painter)
        return 1;
    // Reported before drawing, so that texts under the area no longer count as readable. A
    // transparent fill hides nothing.
    if (m_recorder && fill != COLOUR_NONE)
        m_recorder->cover(*m_painter, QRectF(x, y, width, height));
    if (border == fill) {
        if (fill != COLOUR_NONE)
            m_painter->fillRect(x, y, width, height, colourOf(fill));
        return 0;
    }
    m_painter->setPen(colourOf(border));
    m_painter->setBrush(fill == COLOUR_NONE ? QBrush() : QBrush(colourOf(fill)));
    // An outline one pixel wide extends one pixel beyond the size given to drawRect(). With x = 0
    // and width 10, passing 9 paints columns 0 to 9.
    m_painter->drawRect(x, y, width - 1, height - 1);
    return 0;
}

int CQTSurface::DrawPoint(int x, int y, int colour) {
    if (!m_painter)
        return 1;
    m_painter->setPen(colourOf(colour));
    m_painter->drawPoint(x, y);
    return 0;
}

// Needs a painter. The direction is set for each text, since it decides the order in which mixed
// scripts and punctuation are laid out.
void CQTSurface::prepareFor(std::u16string_view text, int colour, int letterSpacing) {
    m_painter->setLayoutDirection(runsRightToLeft(text) ? Qt::RightToLeft : Qt::LeftToRight);
    m_painter->setFont(TaskFont::ofCaller().font(letterSpacing));
    m_painter->setPen(colourOf(colour));
}

int CQTSurface::DrawText(int x, int baseline, int length, const UNICODE_CHAR* text, int colour, int letterSpacing) {
    if (!m_painter || !text || !*text)
        return 1;
    // A positive length is not checked against the text, so the caller must keep it within the
    // text.
    const std::u16string_view units(text, length > 0 ? length : lengthOf(text));
    prepareFor(units, colour, letterSpacing);
    // The recorder gets the original characters, while the painter gets those from
    // inLegibleForms().
    if (m_recorder)
        m_recorder->addText(*m_painter, QPointF(x, baseline), QStringView(units).toString());
    m_painter->drawText(x, baseline, inLegibleForms(units));
    return 0;
}

// Draws the whole text, clipped to `area`, so that joined letters keep their shapes.
int CQTSurface::InvertText(int x, int baseline, std::u16string_view text, const CRect& area, int colour) {
    // The recorder is not told of the block or the text: the text recorded when it was first drawn
    // stays valid.
    if (!m_painter)
        return 1;
    const bool light = colour == COLOUR_WHITE;
    const QRect block = toQt(area);
    m_painter->save();
    // Intersecting keeps the clip to the widget and the changed area. The saved state also brings
    // back the pen, font and direction.
    m_painter->setClipRect(block, Qt::IntersectClip);
    m_painter->fillRect(block, colourOf(light ? COLOUR_WHITE : COLOUR_BLACK));
    // Uses no letter spacing, so the letters line up only with a text that was drawn without it.
    prepareFor(text, light ? COLOUR_BLACK : COLOUR_WHITE, 0);
    m_painter->drawText(x, baseline, inLegibleForms(text));
    m_painter->restore();
    return 0;
}

int CQTSurface::DrawQImage(int x, int y, const QImage& picture) {
    if (!m_painter)
        return 1;
    // Only a picture without an alpha channel is sure to hide the texts below it.
    if (m_recorder && !picture.hasAlphaChannel())
        m_recorder->cover(*m_painter, QRectF(QPointF(x, y), picture.size()));
    m_painter->drawImage(x, y, picture);
    return 0;
}

void CQTSurface::recordText(int x, int baseline, std::u16string_view text) {
    if (m_painter && m_recorder)
        m_recorder->addText(*m_painter, QPointF(x, baseline), QStringView(text).toString());
}

// Decodes the data on each call, since without a name they cannot be cached.
int CQTSurface::DrawImageData(const void* data, size_t size) {
    const QImage picture = decodePicture(data, size);
    return picture.isNull() ? 1 : DrawQImage(0, 0, picture);
}

// Needs the display lock, and the pointer must be used before the next call, which may remove the
// picture from the cache. A name that cannot be decoded is not remembered, so it is tried again
// each time.
const QImage* CQTSurface::namedPicture(const std::string& name) {
    if (const QImage* cached = cache().lookup(name))
        return cached;
    const QImage picture = decodeNamedPicture(name);
    if (picture.isNull())
        return nullptr;
    cache().insert(name, picture);
    // Looks the picture up again to return the cache's own copy, since the local one ends here.
    // The result is nullptr for a picture above MAX_PIXELS, which the cache does not take.
    return cache().lookup(name);
}

void CQTSurface::clearPictures() {
    DisplayLock lock;
    cache() = {};
}

// Works without a painter. It decodes the whole picture, so a DrawImage() soon afterwards usually
// finds it in the cache. On failure, width and height are unchanged.
bool CQTSurface::GetImageSize(const std::string& name, int* width, int* height) {
    DisplayLock lock;
    const QImage* picture = namedPicture(name);
    if (!picture)
        return false;
    *width = picture->width();
    *height = picture->height();
    return true;
}

int CQTSurface::DrawImage(const std::string& name, int x, int y) {
    // Without a painter, the picture is not even decoded.
    const QImage* picture = m_painter ? namedPicture(name) : nullptr;
    return picture ? DrawQImage(x, y, *picture) : 1;
}

int CQTSurface::DrawImageAt(const CRect& rect, const std::string& name, bool atRect) {
    // For a widget at (100, 40), the picture starts at (-100, -40), so its pixel (100, 40) lands
    // in the widget's corner. The clip to the widget cuts off the rest.
    return atRect ? DrawImage(name, rect.left, rect.top) : DrawImage(name, -rect.left, -rect.top);
}

int CQTSurface::DrawIcon(int iconId, bool isSelected, int x, int y, bool blackAndWhite) {
    return DrawImage(iconName(iconId, isSelected, blackAndWhite), x, y);
}

int CQTSurface::DrawImageAligned(const std::string& name, int alignment, const CRect& box) {
    if (!m_painter)
        return 1;
    const QImage* picture = namedPicture(name);
    if (!picture)
        return MISSING_PICTURE_WIDTH;
    // Centres the picture vertically: in a box with top 10 and height 20, a picture 16 high starts
    // at 12. A picture higher than the box starts at the top of the box.
    const int top = box.top + std::max(0, box.height() - picture->height()) / 2;
    DrawQImage(alignedLeft(alignment, box, picture->width()), top, *picture);
    return picture->width();
}

int CQTSurface::DrawIconAligned(int iconId, int alignment, const CRect& box, bool isSelected) {
    if (iconId == ICON_NONE)
        return 0;
    // A blank icon takes up the same width as a missing picture, but draws nothing.
    return iconId == ICON_BLANK ? MISSING_PICTURE_WIDTH
                                : DrawImageAligned(iconName(iconId, isSelected, false), alignment, box);
}
