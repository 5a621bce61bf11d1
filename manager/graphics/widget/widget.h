// The base class of everything on the display: a rectangle that shows up to fifteen texts ("fields"), an icon and a
// cursor.
//
// Widgets are thread-safe: each operation takes the display lock. To show a widget, add it to the display
// (CQTSurface::AddItem) or to another widget that is shown (setParentItem). Hold it by a WidgetPointer, which deletes
// it under the display lock.
//
// A derived class draws itself in draw(), which the GUI task calls under the display lock. draw() must not block, read
// a file or a setting, or call an application.
//
// Operations with a `repaint` argument show the change immediately if it is true. Otherwise the caller calls repaint()
// after its last change.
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

constexpr int AUTOMATIC = 9876;  // for a width, position, length or capacity that the display chooses

class CWidget {
public:
    static constexpr int FIELDS = 15;
    static constexpr int FIELD_LENGTH = 50;  // the maximum length of a field
    static constexpr int EDIT_LENGTH = 200;  // the maximum length of the field that the user edits

    enum CursorMode {
        NO_CURSOR = -1,
        LINE_CURSOR = 0,   // a blinking line before a character
        BLOCK_CURSOR = 1,  // marks a character that another tap on the same key would replace
    };

    explicit CWidget(const CRect& rect = {}, bool visible = true);
    CWidget(const CRect& rect, bool visible, const DisplayLayout& layout);
    virtual ~CWidget();
    CWidget(const CWidget&) = delete;
    CWidget& operator=(const CWidget&) = delete;

    // --- Start and stop ---
    virtual void build() {}  // creates the parts of a panel; called once for each panel, but not for its lines
    virtual void start();    // enables repaint(), and acquires the blinking cursor if the widget has one
    virtual void stop();     // disables repaint() until start() or resumePaint(); the widget stays visible
    bool isStarted() const { return locked(m_started); }  // true from start() to stop()
    // Returns whether repaint() takes effect immediately. May be true before start().
    bool isRunning() const { return locked(m_running); }
    virtual void repaint();  // while painting is suspended, deferred to resumePaint(true)
    // Changes between suspendPaint() and resumePaint() are painted together.
    virtual int suspendPaint();  // returns 1
    // Paints the deferred changes, or leaves them to the next repaint() if `flush` is false. Returns 1, or -1 if the
    // widget is not started, which also leaves them to the next repaint().
    virtual int resumePaint(bool flush);

    // --- Position on the display ---
    void setVisible(bool visible);
    bool isVisible() const { return locked(m_visible); }  // as set by setVisible(), even if a parent is hidden
    void setZValue(double z);                             // widgets with a higher value cover those with a lower one
    void setParentItem(CWidget* parent);                  // puts this widget on top of another one; nullptr detaches it
    CWidget* parentItem() const { return locked(m_parent); }
    bool isAncestorOf(const CWidget* widget) const;
    void setGeometryRect(const CRect& rect);       // in pixels, relative to the corner of the parent
    CRect rect() const { return locked(m_rect); }  // also relative to the parent
    int width() const { return rect().width(); }
    int height() const { return rect().height(); }
    bool inside(int x, int y) const { return rect().contains({x, y}); }  // `x` and `y` are relative to the parent, too
    const DisplayLayout& layout() const { return m_layout; }

    // --- Texts. Fields are numbered from 0 to 14 ---
    // The setters return 1, or 0 without any effect if there is no such field.
    // nullptr clears the field. The text is truncated to `maxLength`; AUTOMATIC is the capacity of the field.
    virtual int setFieldText(const UNICODE_CHAR* text, int field, int maxLength = FIELD_LENGTH);
    // Shows a text in the phone's language. Returns -1 if there is no such text id.
    virtual int setFieldMLS(int textId, int field);
    // Returns the text of the field, even if the field is masked as a password, or nullptr if there is no such field.
    // The pointer is valid only while the caller holds the display lock.
    const UNICODE_CHAR* getFieldString(int field) const;
    int getFieldTextWidth(int field);                    // in pixels, in the font of the calling task
    int setFieldMark(int field, int start, int length);  // inverts the colours of `length` characters
    void clearFields();                                  // except those set by setFieldMLS(). Currently unused

    // --- Text entry. The setters return 1, or 0 if there is no such field ---
    // Selects the field that the user edits. `password` masks it with stars, and is stored even if the result is 0.
    int setEditField(bool password, int field, bool repaint);
    // The position AUTOMATIC is the end of the text. With `keepCursorTask`, the cursor continues to blink in the widget
    // that has it, and `repaint` is ignored.
    int setEditCursor(CursorMode mode, int field, int position, bool repaint, bool keepCursorTask);
    void setPauseEdit(bool pause);  // true hides the cursor and keeps the scroll position
    // Cancels the wait for another tap on the same key (cursorTask.h). The caller must then make the last character
    // final. Returns false if there was no such wait.
    static bool cancelPendingCommit();

    // --- Appearance ---
    void setTextColor(int colour);  // a palette index; 0 is the default colour, or white if a background is set
    void setTextBackgroundColor(int colour);         // a palette index; 0 is white. For lines of a web page
    void setIcon(int iconId, bool repaint = false);  // a WidgetIcon; other numbers are ignored
    int getIcon() const { return locked(m_icon); }
    void setVisualState(int state);  // 0 to 5; 1 draws a line widget (auxWidget.h) as pressed. Currently unused
    // Sets the baseline of texts, in pixels below the top of their box; -1 centres them. Returns the height of the
    // widget. Currently unused.
    int setTextTop(int offset);
    void setFont(int sizeCode);                        // a FontSizeCode, or pixels. Currently unused
    void setBackgroundStyle(int style, bool repaint);  // a CPanel::BackgroundStyle
    int backgroundStyle() const { return locked(m_backgroundStyle); }

    // The screen to which the widget belongs. Its id is the number of the application's task (taskNumbers.h).
    void setScreenId(int screenId);
    int getScreenId() const;  // that of the parent if none was set

    // Gets the name of the widget's background picture, and the part of it that the widget covers. Returns 0 or an
    // empty name if there is none.
    virtual int getBackgroundImage(std::string& name, CRect& crop);

protected:
    friend class Scene;

    virtual void draw() = 0;

    // --- Only for draw(). `box` is relative to the corner of the widget ---
    // These return the width used, in pixels; that of an edited text may exceed the box. If a text is too long,
    // `endVisible` cuts off its start; otherwise it ends in an ellipsis. `state` selects the icon for selected lines.
    int drawFieldText(int field, int alignment, bool endVisible, const CRect& box, int colour, int letterSpacing = 0);
    int drawMLSText(int textId, int alignment, bool endVisible, const CRect& box, int colour);
    int drawFieldIcon(int iconId, int alignment, const CRect& box, bool state);
    // Crops the picture to the size of a soft key.
    int drawDdbImage(const QImage& picture, int alignment, const CRect& box);
    // Draws a black-and-white picture, and returns the last row of pixels that it covers.
    int drawWbmp(const TwoColourPicture& picture, int alignment, const CRect& box);
    // Draws the background picture. Returns 1, or 0 if there is none or it cannot be drawn. The phone always passes
    // true; with false, the panel below must draw a picture of the whole screen.
    int drawBackgroundImage(bool drawBackground);

    struct TextRun {
        std::u16string_view text;
        int alignment = ALIGN_LEFT;
        CRect box;
        int colour = COLOUR_BLACK;
        CursorMode cursor = NO_CURSOR;
        int cursorPosition = 0;
        int start = 0;  // with a cursor: the first visible unit of a scrolled text
        int markStart = 0;
        int markLength = 0;
        int letterSpacing = 0;
    };
    int baseline(const CRect& box) const;
    int drawTextRun(const TextRun& run);  // returns the width, including what does not fit into the box

    void invalidate();     // requests a repaint of the widget's area, even if it is not running
    void invalidateAll();  // the same, with all widgets on top of it

    std::string m_name = "CWidget";  // for traces
    DisplayLayout m_layout;
    CQTSurface* m_surface;
    bool m_running = false;
    bool m_started = false;
    bool m_pauseEdit = false;
    int m_icon = 0;
    int m_visualState = 0;
    int m_textColour = 0;
    int m_textBackgroundColour = 0;
    int m_fontSizeCode = FONT_ORDINARY;
    int m_editField = -1;  // -1 if there is none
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
    void acquireCursor();
    std::u16string shownEditText(const Field& field) const;
    void scrollToCursor(std::u16string_view text, const CRect& box);
    int drawFitted(TextRun run, bool endVisible);
    int drawEditedField(const Field& field, int alignment, const CRect& box, int colour);
    int colourOf(const TextRun& run) const;
    void drawLineCursor(const TextRun& shown, CPoint start);
    void drawInvertedUnits(const TextRun& shown, CPoint start, int first, int count);

    CRect m_rect;
    bool m_visible;
    double m_z = 0;
    CWidget* m_parent = nullptr;
    std::vector<CWidget*> m_children;  // in ascending z-order
    bool m_inScene = false;            // added to the scene itself, not to another widget

    std::array<Field, FIELDS> m_fields;
    int m_scrollOffset = -1;  // the first visible unit of the edited field; -1 if draw() has to determine it

    int m_textTop = -1;
    int m_backgroundStyle = 0;
    int m_screenId = 0;
    int m_pendingRepaints = 0;  // requested while the widget was not running
};

// Deletes the widget under the display lock, since the GUI task may be painting it.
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
