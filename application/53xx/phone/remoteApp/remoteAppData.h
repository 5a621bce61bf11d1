// The screen that the small-office server describes. The call manager writes it here, and the remote application draws
// it when it is told to (core/messages/to/remoteApp.h).
#pragma once

#include <array>
#include <cstdint>
#include <mutex>
#include <string>
#include <vector>

#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

struct RemoteAppData {
    static constexpr int LINES = 15, SOFT_KEYS = 4, FORM_LINES = 3;
    static constexpr size_t MAX_FIELDS = 5;  // of a line
    // The longest texts, in UTF-16 units.
    static constexpr size_t FIELD_UNITS = 41, SOFT_KEY_UNITS = 10, VALUE_UNITS = 31;

    struct Field {
        int width = 0;          // percent of the line
        bool priority = false;  // it may become wider to fit its text
        // 0: left. 1: right, or highlighted if it is the only field of a top line, title or sub-title. 2: centred.
        int align = 0;
        std::u16string data;  // a text. Its first character may stand for an icon (remoteAppLines.cpp)
        // The text is too long: `data` has the part that shows now, and RemoteAppData::altText the other. In the title
        // and in the marked line, the remote application exchanges them every two seconds.
        bool flash = false;
    };
    struct Line {
        std::vector<Field> fields;
        bool marked = false;    // by the server. The layout decides whether it is highlighted
        bool hasTimer = false;  // its last field counts seconds
    };
    // A line of an entry form.
    struct EditLine {
        int kind = 0;           // 0: text; 1: digits; 2: a password; 3: text, and the user may change to digits
        bool required = false;  // the user must enter something
        int maxChars = 0;       // so many the user may enter
        std::u16string label;
        std::u16string value;
    };
    // The server calls them "T", "L" and "D".
    enum class Layout {
        selectable,  // a list from which the user chooses with the line keys: the marked line is not highlighted
        list,        // a list whose marked line is highlighted
        block,       // like `list`, but in two columns and with four more lines
    };

    Layout layout = Layout::list;
    std::array<Line, LINES> lines;  // the top line, the title, the sub-title, the list, and a line for the soft keys
    // The place in `lines`, counted from 1, of the line that was marked last. 0: none. Line::marked tells whether it is
    // still marked.
    int markedLine = 0;
    int scrollLineCount = 0;  // lines of the whole list, for the scroll bar; 0: there is no bar
    int scrollFirstLine = 0;  // the first of them that shows, counted from 1
    std::array<std::u16string, SOFT_KEYS> softKeyLabels;
    std::u16string altText;    // the part of a long text that does not show now (Field::flash)
    bool textComplete = true;  // false: the server's next display text brings the rest of a text

    // --- An entry form ---
    uint8_t messageId = 0;  // goes back to the server with the answer
    std::array<EditLine, FORM_LINES> editLines;
    int editLineCount = 0;
    bool formComplete = false;  // all parts of the form have come

    // --- Written by the remote application ---
    int charWidth = 9;        // of a usual character, in pixels: it tells which texts are too long for their field
    bool formIsOpen = false;  // the user fills in a form: a title that the server sends now belongs to it
};

// Access to the one RemoteAppData of the phone. It holds the lock as long as it lives; meanwhile take no other lock but
// that of the display.
class LockedRemoteAppData {
public:
    LockedRemoteAppData() : m_lock(*s_mutex) {}
    RemoteAppData* operator->() const { return &*s_data; }
    RemoteAppData& operator*() const { return *s_data; }

private:
    static NeverDestroyed<Mutex> s_mutex;
    static NeverDestroyed<RemoteAppData> s_data;
    std::lock_guard<Mutex> m_lock;
};

inline NeverDestroyed<Mutex> LockedRemoteAppData::s_mutex;
inline NeverDestroyed<RemoteAppData> LockedRemoteAppData::s_data;
