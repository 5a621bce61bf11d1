// The screen of a small-office server, which is a call server that draws its own screens on the phone. RemoteAppDecoder
// writes this data, and the remote application draws it when it receives a RemoteAppEvent
// (core/messages/to/remoteApp.h).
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
        bool priority = false;  // the field may become wider to fit its text
        // 0: left. 1: right, or highlighted if it is the only field of a top line, title or sub-title. 2: centred.
        int align = 0;
        std::u16string data;  // the text. Its first character may be the code of an icon (remoteAppLines.cpp)
        // The text is too long: `data` has the visible half, and RemoteAppData::altText the other. In the title and the
        // marked line, the remote application swaps them every two seconds.
        bool flash = false;
    };
    struct Line {
        std::vector<Field> fields;
        bool marked = false;    // by the server. The layout determines whether the line is highlighted
        bool hasTimer = false;  // the last field counts seconds
    };
    // A line of an input form.
    struct EditLine {
        int kind = 0;           // 0: text; 1: digits; 2: a password; 3: text, and the user may switch to digits
        bool required = false;  // the text must not be empty
        int maxChars = 0;
        std::u16string label;
        std::u16string value;
    };
    // The server calls them "T", "L" and "D".
    enum class Layout {
        selectable,  // a list whose lines are selected with the line keys; the marked line is not highlighted
        list,        // a list whose marked line is highlighted
        block,       // like `list`, but in two columns and with four more lines
    };

    Layout layout = Layout::list;
    std::array<Line, LINES> lines;  // the top line, the title, the sub-title, the list, and a line for the soft keys
    // The line in `lines` that was marked last, counted from 1, or 0. It may no longer be marked: see Line::marked.
    int markedLine = 0;
    int scrollLineCount = 0;  // the total number of lines in the list, for the scroll bar; 0 if there is no bar
    int scrollFirstLine = 0;  // the first visible line of the list, counted from 1
    std::array<std::u16string, SOFT_KEYS> softKeyLabels;
    std::u16string altText;    // the half of a long text that is not visible (Field::flash)
    bool textComplete = true;  // false if the rest of a text follows in the server's next display text

    // --- An input form ---
    uint8_t messageId = 0;  // the server's number for the form, sent back with the user's input
    std::array<EditLine, FORM_LINES> editLines;
    int editLineCount = 0;
    bool formComplete = false;  // all parts of the form have arrived

    // --- Written by the remote application ---
    int charWidth = 9;        // the average width of a character in pixels, to detect texts too long for their field
    bool formIsOpen = false;  // the user is filling in a form: if the server sends a title now, it belongs to the form
};

// Locks and accesses the phone's only RemoteAppData. Under this lock, take no other lock than that of the display.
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
