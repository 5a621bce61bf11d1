// The server addresses the phone as a terminal with a one-line display. This class emulates that line: 67 characters
// and a cursor.
#pragma once

#include <string>
#include <string_view>

class DisplayLine {
public:
    static constexpr size_t PLACES = 67;
    static constexpr size_t GENERAL_PLACES = 40;  // of text that is not about a call
    static constexpr size_t ADDRESS_PLACES = 2;   // text about a call starts with its address, such as "a="

    std::u16string_view places() const { return m_places; }
    size_t cursor() const { return m_cursor; }
    size_t cursorBeforeEcho() const { return m_cursorBeforeEcho; }  // the server's own cursor position

    // Returns the index of the call appearance that the text is about, such as 0 for "a=", or NO_BUTTON if it is not
    // about a call. The phone may not have this appearance: see CallModel::DisplayCA(). `byNumber`: the server has
    // native call states, and sends the character code 1 instead of "a", and so on.
    int callAppearance(bool byNumber) const;
    std::u16string callText() const;  // returns the text after the address, without trailing spaces

    void write(char16_t unit);  // adds a character from the server. If the line is full, it replaces the last one
    void echo(char16_t digit);  // adds a digit that the phone itself displays: cursorBeforeEcho() does not change
    void moveTo(size_t place);  // moves the cursor
    void eraseToEnd();          // erases from the cursor to the end
    void eraseToCursor();       // erases from the start to the cursor, inclusive, and moves the cursor to the start
    void erase() { *this = {}; }

private:
    std::u16string m_places = std::u16string(PLACES, u' ');
    size_t m_cursor = 0;
    size_t m_cursorBeforeEcho = 0;
};
