// The server treats the phone as a terminal with a one-line display. This class emulates that line: 67 characters and a
// cursor.
//
// Text about a call starts with the letter of its call appearance and "=". For example, "b=Smith 4711" is about the
// call on the second appearance. Any other text is general: it is not about a call.
#pragma once

#include <string>
#include <string_view>

class DisplayLine {
public:
    static constexpr size_t LENGTH = 67;
    static constexpr size_t GENERAL_TEXT_LENGTH = 40;
    static constexpr size_t PREFIX_LENGTH = 2;  // of the "b=" at the start of text about a call

    std::u16string_view text() const { return m_text; }
    size_t cursor() const { return m_cursor; }
    // The position up to which the server has written. Digits that the phone has added with echoDigit() follow it.
    size_t serverCursor() const { return m_serverCursor; }

    // Returns the index of the call appearance that the text is about, such as 0 for "a=", or NO_BUTTON if it is not
    // about a call. The phone may not have this appearance: see CallModel::DisplayCA().
    // `byNumber` selects the format of the prefix. For the second appearance it is "b=" if false. If true, it is "\2=",
    // with the character code 2, as sent by servers with native call states.
    int callAppearance(bool byNumber) const;
    std::u16string callText() const;  // returns the text after the prefix, without trailing spaces

    // Both write at the cursor. If the line is full, they replace its last character.
    void write(char16_t unit);       // for characters from the server
    void echoDigit(char16_t digit);  // for a digit that the user has dialled; does not move serverCursor()
    void moveTo(size_t column);
    void eraseToEnd();     // erases from the cursor to the end
    void eraseToCursor();  // erases from the start to the cursor, inclusive, and moves the cursor to the start
    void erase() { *this = {}; }

private:
    void put(char16_t unit);

    std::u16string m_text = std::u16string(LENGTH, u' ');
    size_t m_cursor = 0;
    size_t m_serverCursor = 0;
};
