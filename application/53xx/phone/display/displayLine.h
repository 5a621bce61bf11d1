// The one-line display of the terminal that the server believes it drives: 67 places and a cursor. A text about a call
// begins with the letter of its appearance and "=".
#pragma once

#include <string>
#include <string_view>

class DisplayLine {
public:
    static constexpr size_t PLACES = 67;
    static constexpr size_t GENERAL_PLACES = 40;
    static constexpr size_t ADDRESS_PLACES = 2;

    std::u16string_view places() const { return m_places; }
    size_t cursor() const { return m_cursor; }
    size_t length() const { return m_length; }  // as far as the server has written

    // Counted from 0; NO_BUTTON for a general text. A server with native call states writes a number for the letter.
    int addressee(bool byNumber) const;
    std::u16string callText() const;  // what follows the address

    void write(char16_t unit);
    void echo(char16_t digit);  // the phone's own: the length stays
    void moveTo(size_t place);
    void eraseToEnd();
    void eraseToCursor();
    void erase() { *this = {}; }

private:
    std::u16string m_places = std::u16string(PLACES, u' ');
    size_t m_cursor = 0;
    size_t m_length = 0;
};
