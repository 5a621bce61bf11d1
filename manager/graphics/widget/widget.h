// The base class of everything on the display: a rectangle that shows up to fifteen texts ("fields"), an icon and a
// cursor.
//
// A widget is a plain object. Any task may make and change it, since each operation takes the display lock. To show it,
// put it on the display (CQTSurface::AddItem) or on another widget that is shown (setParentItem). Hold it by a
// WidgetPointer: a widget must be deleted under the display lock.
//
// A derived class draws itself in draw(), which the GUI task calls under the display lock. draw() must not wait, read a
// file or a setting, or call an application.
//
// Operations with a `repaint` argument show the change at once when it is true. Otherwise the caller calls repaint()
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

constexpr int AUTOMATIC = 9876;  // stands for a width, position, length or capacity: the display chooses it

class CWidget {
public:
    static constexpr int FIELDS = 15;
    static constexpr int FIELD_LENGTH = 50;  // the longest text of a field
    static constexpr int EDIT_LENGTH = 200;  // the longest text of the field that the user edits

    enum CursorMode {
        NO_CURSOR = -1,
        LINE_CURSOR = 0,   // a blinking line before a character
        BLOCK_CURSOR = 1,  // marks a character that another tap on the same key will replace
    };

    explicit CWidget(const CRect& rect = {}, bool visible = true);
    CWidget(const CRect& rect, bool visible, const DisplayLayout& layout);
    virtual ~CWidget();
    CWidget(const CWidget&) = delete;
    CWidget& operator=(const CWidget&) = delete;

    // --- Start and stop ---
    virtual void build() {}  // makes the parts of a panel: called once for each panel, but not for its lines
    virtual void start();    // from now on repaint() paints. Takes the blinking cursor if the widget has one
    virtual void stop();     // repaint() has no effect until start() or resumePaint(). The widget stays visible
    bool isStarted() const { return locked(m_started); }  // true from start() to stop()
    bool isRunning() const { return locked(m_running); }  // repaint() paints at once, perhaps even before start()
    virtual void repaint();                               // after suspendPaint(), paints at resumePaint(true)
    // The changes between suspendPaint() and resumePaint() are painted as one.
    virtual int suspendPaint();  // returns 1
    // Paints what has waited, or leaves it to the next repaint() if `flush` is false. Returns 1. -1: the widget is not
    // started, and leaves it, too.
    virtual int resumePaint(bool flush);

    // --- Place on the display ---
    void setVisible(bool visible);
    bool isVisible() const { return locked(m_visible); }  // as last set, even while a parent is hidden
    void setZValue(double z);                             // a widget covers those with a lower value
    void setParentItem(CWidget* parent);                  // lays this widget on another one. Null takes it off
    CWidget* parentItem() const { return locked(m_parent); }
    bool isAncestorOf(const CWidget* widget) const;
    void setGeometryRect(const CRect& rect);       // in pixels from the corner of the parent
    CRect rect() const { return locked(m_rect); }  // the same rectangle
    int width() const { return rect().width(); }
    int height() const { return rect().height(); }
    bool inside(int x, int y) const { return rect().contains({x, y}); }  // x and y count as in rect()
    const DisplayLayout& layout() const { return m_layout; }

    // --- Texts. Fields have the numbers 0 to 14 ---
    // The setters return 1. With another field number they return 0 and change nothing.
    // Null empties the field. A text longer than maxLength is cut off. AUTOMATIC: as long as the field can hold.
    virtual int setFieldText(const UNICODE_CHAR* text, int field, int maxLength = FIELD_LENGTH);
    virtual int setFieldMLS(int textId, int field);  // shows a text of the phone's language. -1: there is no such id
    // The text of the field, even if the field shows stars in its place. Null: there is no such field. The text may be
    // gone once the display lock is released.
    const UNICODE_CHAR* getFieldString(int field) const;
    int getFieldTextWidth(int field);                    // in pixels, by the font of the calling task
    int setFieldMark(int field, int start, int length);  // exchanges the colours of so many characters
    void clearFields();                                  // keeps the texts of the phone's language. Nothing calls it

    // --- Text entry. The setters return 1. With another field number they return 0, and change at most `password` ---
    int setEditField(bool password, int field, bool repaint);  // the user edits this field. password: shows only stars
    // Position AUTOMATIC is the end of the text. keepCursorTask: the blinking cursor stays with the widget that has it,
    // and `repaint` has no effect.
    int setEditCursor(CursorMode mode, int field, int position, bool repaint, bool keepCursorTask);
    void setPauseEdit(bool pause);  // true: hides the cursor and keeps the text where it stands
    // Ends the wait for another tap on the same key. The caller must then make the last character final. False: there
    // was no such wait.
    static bool cancelPendingCommit();

    // --- Appearance ---
    void setTextColor(int colour);            // a palette index; 0: the usual colour, or white if a background is set
    void setTextBackgroundColor(int colour);  // a palette index; 0: white. For lines of a web page
    void setIcon(int iconId, bool repaint = false);  // a WidgetIcon. Other numbers change nothing
    int getIcon() const { return locked(m_icon); }
    void setVisualState(int state);  // 0 to 5. 1: a line widget (auxWidget.h) looks pressed. Nothing calls it
    // Sets the base line of texts, in pixels below the top of their box. -1 centres them. The result is the height of
    // the widget. Nothing in the phone calls it.
    int setTextTop(int offset);
    void setFont(int sizeCode);                        // a FontSizeCode, or pixels. Nothing in the phone calls it
    void setBackgroundStyle(int style, bool repaint);  // a CPanel::BackgroundStyle
    int backgroundStyle() const { return locked(m_backgroundStyle); }

    // The screen to which the widget belongs. Its id is the number of the application's task (taskNumbers.h).
    void setScreenId(int screenId);
    int getScreenId() const;  // if none was set: that of the widget on which this one lies

    // Tells which picture lies behind this widget, and which part of it. 0 or an empty name: there is none.
    virtual int getBackgroundImage(std::string& name, CRect& crop);

protected:
    friend class Scene;

    virtual void draw() = 0;

    // --- For draw() alone. They draw into a box, whose place counts from the widget's corner ---
    // These return the width that they have used, in pixels; that of an edited text may exceed the box. endVisible: a
    // text that is too long loses its start; otherwise it ends in an ellipsis. state: the selected form of the icon.
    int drawFieldText(int field, int alignment, bool endVisible, const CRect& box, int colour, int letterSpacing = 0);
    int drawMLSText(int textId, int alignment, bool endVisible, const CRect& box, int colour);
    int drawFieldIcon(int iconId, int alignment, const CRect& box, bool state);
    // Draws as much of the picture as a soft key has room for.
    int drawDdbImage(const QImage& picture, int alignment, const CRect& box);
    // Draws a black-and-white picture, and returns the last row of pixels that it covers.
    int drawWbmp(const TwoColourPicture& picture, int alignment, const CRect& box);
    // Draws the picture behind the widget, and returns 1. 0: there is none, or it cannot be drawn. The phone always
    // passes true; false leaves a picture of the whole screen to the panel below.
    int drawBackgroundImage(bool drawBackground);

    struct TextRun {
        std::u16string_view text;
        int alignment = ALIGN_LEFT;
        CRect box;
        int colour = COLOUR_BLACK;
        CursorMode cursor = NO_CURSOR;
        int cursorPosition = 0;
        int start = 0;  // with a cursor: the first unit that shows. The others have moved out of the box
        int markStart = 0;
        int markLength = 0;
        int letterSpacing = 0;
    };
    int drawTextRun(const TextRun& run);  // returns the width, including an end that the box cuts off

    void invalidate();     // paints the widget again, even while it is not running
    void invalidateAll();  // the same, with all widgets that lie on it

    std::string m_name = "CWidget";  // for traces
    DisplayLayout m_layout;          // fixed when the widget is made
    CQTSurface* m_surface;
    bool m_running = false;
    bool m_started = false;
    bool m_pauseEdit = false;
    int m_icon = 0;
    int m_visualState = 0;
    int m_textColour = 0;
    int m_textBackgroundColour = 0;
    int m_fontSizeCode = FONT_ORDINARY;
    int m_editField = -1;  // the field that the user edits; -1: none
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
    int drawFitted(TextRun run, bool endVisible);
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
    bool m_inScene = false;            // added to the scene itself; false for a widget that lies on another one

    std::array<Field, FIELDS> m_fields;
    int m_scrollOffset = -1;  // the first unit of the edited field that shows; -1: found when the field is drawn

    int m_textTop = -1;
    int m_backgroundStyle = 0;
    int m_screenId = 0;
    int m_pendingRepaints = 0;  // asked for while the widget was not running
};

// A WidgetPointer deletes its widget under the display lock, since the GUI task may be painting it.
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
