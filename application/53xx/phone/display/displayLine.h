// The server believes that it drives a terminal with a display of one line. This is that line: 67 places and a cursor.
#pragma once

#include <string>
#include <string_view>

class DisplayLine {
public:
    static constexpr size_t PLACES = 67;
    static constexpr size_t GENERAL_PLACES = 40;  // of a text about no call
    static constexpr size_t ADDRESS_PLACES = 2;   // a text about a call begins with its address, such as "a="

    std::u16string_view places() const { return m_places; }
    size_t cursor() const { return m_cursor; }
    size_t cursorBeforeEcho() const { return m_cursorBeforeEcho; }  // where the server has left the cursor

    // The index of the call appearance that the text is about: 0 for "a=". The phone may lack it: see
    // CallModel::DisplayCA(). NO_BUTTON: the text is about no call. `byNumber`: the server has native call states, and
    // sends the character with the code 1 in place of "a", and so on.
    int addressee(bool byNumber) const;
    std::u16string callText() const;  // what follows the address, without the blanks at its end

    void write(char16_t unit);  // a character of the server. In a full line it replaces the character at the end
    void echo(char16_t digit);  // a digit that the phone itself adds: cursorBeforeEcho() stays
    void moveTo(size_t place);  // moves the cursor
    void eraseToEnd();          // clears the line from the cursor on
    void eraseToCursor();       // clears the places up to and under the cursor, and moves it to the beginning
    void erase() { *this = {}; }

private:
    std::u16string m_places = std::u16string(PLACES, u' ');
    size_t m_cursor = 0;
    size_t m_cursorBeforeEcho = 0;
};
