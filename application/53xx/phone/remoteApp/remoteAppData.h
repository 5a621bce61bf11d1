// The screen that the small-office server describes. The call manager writes it here, and the remote application draws
// it when it is told to (core/messages/to/remoteApp.h).
#pragma once

#include <array>
#include <cstdint>
#include <mutex>
#include <string>
#include <vector>

#include "platform/tasks/mutex.h"

struct RemoteAppData {
    static constexpr int LINES = 15, SOFT_KEYS = 4, FORM_LINES = 3;
    static constexpr size_t MOST_FIELDS = 5, FIELD_UNITS = 41, SOFT_KEY_UNITS = 10, VALUE_UNITS = 31;

    struct Field {
        int width = 0;          // percent of the line
        bool priority = false;  // it may become wider to fit its text
        int align = 0;          // 0: left; 1: right, or highlighted if it is the only field of a title; 2: centred
        std::u16string data;
        bool flash = false;  // it shows `data` and RemoteAppData::altText in turn
    };
    struct Line {
        std::vector<Field> fields;
        bool marked = false;    // it is highlighted
        bool hasTimer = false;  // its last field counts seconds
    };
    // A line of an entry form.
    struct EditLine {
        int kind = 0;            // 0: text; 1: digits; 2: a password; 3: text, and the user may change to digits
        bool hasValues = false;  // `value` is there from the beginning
        bool required = false;   // the user must enter something
        int maxChars = 0;        // so many the user may enter
        std::u16string label;
        std::u16string value;
    };
    // selectable: a list from which the user chooses with the line keys. block: a list in two columns, with four more
    // lines. The server calls them "T", "L" and "D".
    enum class Layout { selectable, list, block };

    Layout layout = Layout::list;
    std::array<Line, LINES> lines;  // the top line, the title, the sub-title, then the list
    int markedLine = 0;             // counted from 1; 0: none
    int scrollLineCount = 0;        // lines of the whole list, for the scroll bar; 0: there is no bar
    int scrollFirstLine = 0;        // the first of them that shows, counted from 1
    std::array<std::u16string, SOFT_KEYS> softKeyLabels;
    std::u16string altText;    // the rest of a text that is too long for its field
    bool textComplete = true;  // false: the server's next display text continues the text that it has sent

    // --- An entry form ---
    uint8_t messageId = 0;  // goes back to the server with the answer
    std::array<EditLine, FORM_LINES> editLines;
    int editLineCount = 0;
    bool formComplete = false;  // all parts of the form have come

    // --- Written by the remote application ---
    int charWidth = 9;        // of a usual character, in pixels: it tells which texts are too long for their field
    bool formIsOpen = false;  // a title that the server sends now belongs to the form
};

// Access to the one RemoteAppData of the phone. It holds the lock as long as it lives; meanwhile take no other lock but
// that of the display.
class LockedRemoteAppData {
public:
    LockedRemoteAppData() : m_lock(s_mutex) {}
    RemoteAppData* operator->() const { return &s_data; }
    RemoteAppData& operator*() const { return s_data; }

private:
    static inline Mutex& s_mutex = *new Mutex;
    static inline RemoteAppData& s_data = *new RemoteAppData;
    std::lock_guard<Mutex> m_lock;
};
