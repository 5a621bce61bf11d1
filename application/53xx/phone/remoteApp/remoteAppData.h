// The screen that the small-office server describes. The call manager writes it; the remote application draws it when
// it is told to (core/messages/to/remoteApp.h).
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
        bool priority = false;  // it may grow to fit its text
        int align = 0;          // the server's code
        std::u16string data;
        bool flash = false;  // it takes turns with altText
    };
    struct Line {
        std::vector<Field> fields;
        bool marked = false;
        bool hasTimer = false;  // its last field counts seconds
    };
    struct EditLine {
        int kind = 0;
        bool hasValues = false;
        bool required = false;
        int maxChars = 0;
        std::u16string label;
        std::u16string value;
    };
    enum class Layout { selectable, list, block };  // the server's "T", "L" and "D"; the last has four lines more

    Layout layout = Layout::list;
    std::array<Line, LINES> lines;  // the top line, the title, the sub-title, then the list
    int markedLine = 0;             // from 1
    int scrollLineCount = 0;        // 0: no scroll bar
    int scrollFirstLine = 0;
    std::array<std::u16string, SOFT_KEYS> softKeyLabels;
    std::u16string altText;
    bool textComplete = true;  // else the next display text continues the last one

    // --- An entry form ---
    uint8_t messageId = 0;
    std::array<EditLine, FORM_LINES> editLines;
    int editLineCount = 0;
    bool formComplete = false;

    // --- Written by the remote application ---
    int charWidth = 9;  // pixels
    bool formIsOpen = false;
};

// The one record, for as long as this lives. Its holder takes no other lock but the display's.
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
