// The base of everything on the display: a rectangle that shows up to fifteen texts, an icon and a cursor.
//
// A widget is a plain object. Any task may make and change it; each call takes the display lock. It shows once it is in
// the picture, either itself (CQTSurface::AddItem) or through the widget it lies on (setParentItem), and is only ever
// deleted under the lock: own widgets by a WidgetPointer.
//
// Derived classes say in draw() what to show. draw() runs on the GUI task under the lock. It lays out and draws,
// nothing else: no application, no setting, no file, no waiting.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/text/unicodeChar.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/display/twoColourPicture.h"
#include "manager/graphics/surface/qtSurface.h"
#include "manager/graphics/widget/widgetIcons.h"

constexpr int AUTOMATIC = 9876;  // a width, position, length or capacity that the display finds itself

class CWidget {
public:
    static constexpr int FIELDS = 15;
    static constexpr int FIELD_LENGTH = 50;  // longest text of a field
    static constexpr int EDIT_LENGTH = 200;  // longest text of the field that is being edited

    enum CursorMode { NO_CURSOR = -1, LINE_CURSOR = 0, BLOCK_CURSOR = 1 };  // the block marks a multi-tap character

    explicit CWidget(const CRect& rect = {}, bool visible = true);
    CWidget(const CRect& rect, bool visible, const DisplayLayout& layout);
    virtual ~CWidget();
    CWidget(const CWidget&) = delete;
    CWidget& operator=(const CWidget&) = delete;

    // --- Life ---
    virtual void build() {}
    virtual void start();  // on display from now on, with the blinking cursor when it has one
    virtual void stop();
    bool isRunning() const { return locked(m_running); }
    bool isStarted() const { return locked(m_started); }
    virtual void repaint();  // while paint is suspended it is only remembered
    virtual int suspendPaint();
    virtual int resumePaint(bool flush);  // -1 when the widget is not started, else 1

    // --- Place in the picture ---
    void setVisible(bool visible);
    bool isVisible() const { return locked(m_visible); }
    void setZValue(double z);
    void setParentItem(CWidget* parent);  // null takes it off its parent
    CWidget* parentItem() const { return locked(m_parent); }
    bool isAncestorOf(const CWidget* widget) const;
    void setGeometryRect(const CRect& rect);
    CRect rect() const { return locked(m_rect); }
    int width() const { return rect().width(); }
    int height() const { return rect().height(); }
    bool inside(int x, int y) const { return rect().contains({x, y}); }
    const DisplayLayout& layout() const { return m_layout; }

    // --- Texts ---
    // Fields are 0 to 14; another number answers 0 and changes nothing.
    virtual int setFieldText(const UNICODE_CHAR* text, int field, int maxLength = FIELD_LENGTH);
    virtual int setFieldMLS(int textId, int field);  // 1, or -1 for an id that is no text id
    // What the field shows; never null for a valid field. Good while the caller holds the display lock.
    const UNICODE_CHAR* getFieldString(int field) const;
    int getFieldTextWidth(int field);
    int setFieldMark(int field, int start, int length);
    void clearFields();

    // --- Text entry ---
    int setEditField(bool password, int field, bool repaint);
    // Position AUTOMATIC: the end. With keepCursorTask only the values change.
    int setEditCursor(CursorMode mode, int field, int position, bool repaint, bool keepCursorTask);
    void setPauseEdit(bool pause);
    static bool cancelPendingCommit();  // whether a multi-tap character was waiting to be committed

    // --- Appearance ---
    void setTextColor(int colour);                   // 0: none of its own
    void setTextBackgroundColor(int colour);         // 0: none
    void setIcon(int iconId, bool repaint = false);  // a WidgetIcon; others are ignored
    int getIcon() const { return locked(m_icon); }
    void setVisualState(int state);  // 0 to 5
    int setTextTop(int offset);      // base line below the top of a text's box; -1 centres
    void setFont(int sizeCode);      // a FontSizeCode, or pixels
    void setBackgroundStyle(int style, bool repaint);
    int backgroundStyle() const { return locked(m_backgroundStyle); }

    void setScreenId(int screenId);
    int getScreenId() const;  // its own, or that of the widget it lies on

    // The picture behind this widget and the part of it that shows here; 0 when there is none.
    virtual int getBackgroundImage(std::string& name, CRect& crop);

protected:
    friend class Scene;

    virtual void draw() = 0;

    // --- For draw() only. A box is left, top, right, bottom, with both edges. ---
    // These answer the width used.
    int drawFieldText(int field, int alignment, bool endVisible, const CRect& box, int colour, int letterSpacing = 0);
    int drawMLSText(int textId, int alignment, bool endVisible, const CRect& box, int colour);
    int drawFieldIcon(int iconId, int alignment, const CRect& box, bool state);
    int drawDdbImage(const QImage& picture, int alignment, const CRect& box);
    int drawWbmp(const TwoColourPicture& picture, int alignment, const CRect& box);  // answers the last row drawn
    // 1 when the picture behind the widget shows, 0 when there is none. A screen-wide background is only drawn when
    // asked for: mostly the panel beneath has done it.
    int drawBackgroundImage(bool drawBackground);

    struct TextRun {
        std::u16string_view text;
        int alignment = ALIGN_LEFT;
        CRect box;
        int colour = COLOUR_BLACK;
        CursorMode cursor = NO_CURSOR;
        int cursorPosition = 0;
        int start = 0;  // first unit shown while there is a cursor
        int markStart = 0;
        int markLength = 0;
        int letterSpacing = 0;
    };
    int drawTextRun(const TextRun& run);

    void invalidate();     // paints it again whether it runs or not
    void invalidateAll();  // with what lies on it

    std::string m_name = "CWidget";  // for traces
    DisplayLayout m_layout;          // as it was when the widget was made
    CQTSurface* m_surface;
    bool m_running = false;
    bool m_started = false;
    bool m_pauseEdit = false;
    int m_icon = 0;
    int m_visualState = 0;
    int m_textColour = 0;
    int m_textBackgroundColour = 0;
    int m_fontSizeCode = FONT_ORDINARY;
    int m_editField = -1;
    bool m_password = false;
    CursorMode m_cursorMode = NO_CURSOR;
    int m_cursorPosition = 0;

private:
    struct Field {
        std::u16string text;
        int textId = 0;
        int markStart = 0;
        int markLength = 0;
    };

    template <typename Value>
    static Value locked(const Value& member) {
        DisplayLock lock;
        return member;
    }

    static bool validField(int field) { return field >= 0 && field < FIELDS; }
    void takeCursor();
    std::u16string shownEditText(const Field& field) const;
    void scrollToCursor(std::u16string_view text, const CRect& box);
    int drawFitted(TextRun run, bool endVisible);  // one that is too long loses its start, or ends in an ellipsis
    int drawEditedField(const Field& field, int alignment, const CRect& box, int colour);
    int baseline(const CRect& box) const;
    int colourOf(const TextRun& run) const;
    void drawLineCursor(const TextRun& shown, CPoint start);
    void drawInvertedUnits(const TextRun& shown, CPoint start, int first, int count);

    CRect m_rect;
    bool m_visible;
    double m_z = 0;
    CWidget* m_parent = nullptr;
    std::vector<CWidget*> m_children;  // from the lowest to the topmost
    bool m_inScene = false;            // itself, not through a parent

    std::array<Field, FIELDS> m_fields;
    int m_scrollOffset = -1;  // first unit of the edit field on display; -1: to be found when drawn

    int m_textTop = -1;
    int m_backgroundStyle = 0;
    int m_screenId = 0;
    int m_pendingRepaints = 0;
};

// Deletes a widget under the display lock, since the GUI task may be painting it.
struct WidgetDeleter {
    void operator()(CWidget* widget) const {
        DisplayLock lock;
        delete widget;
    }
};
template <typename Widget>
using WidgetPointer = std::unique_ptr<Widget, WidgetDeleter>;

template <typename Widget, typename... Arguments>
WidgetPointer<Widget> makeWidget(Arguments&&... arguments) {
    return WidgetPointer<Widget>(new Widget(std::forward<Arguments>(arguments)...));
}
