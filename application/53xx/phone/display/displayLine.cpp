#include "application/53xx/phone/display/displayLine.h"

#include <algorithm>

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/display/squeezed.h"

namespace {
constexpr std::u16string_view LETTERS = u"abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUV";
}

int DisplayLine::callAppearance(bool byNumber) const {
    if (m_places[1] != u'=')
        return NO_BUTTON;
    const size_t index = byNumber ? m_places[0] - size_t{1} : LETTERS.find(m_places[0]);
    return index < MAX_CAFB ? static_cast<int>(index) : NO_BUTTON;
}

std::u16string DisplayLine::callText() const {
    return std::u16string(withoutTrailingBlanks(places().substr(ADDRESS_PLACES)));
}

// If the line is full, the cursor stays at the last place.
void DisplayLine::echo(char16_t digit) {
    m_places[m_cursor] = digit;
    m_cursor = std::min(m_cursor + 1, PLACES - 1);
}

void DisplayLine::write(char16_t unit) {
    echo(unit);
    m_cursorBeforeEcho = std::max(m_cursorBeforeEcho, m_cursor);
}

void DisplayLine::moveTo(size_t place) {
    m_cursor = m_cursorBeforeEcho = std::min(place, PLACES - 1);
}

void DisplayLine::eraseToEnd() {
    std::fill(m_places.begin() + m_cursor, m_places.end(), u' ');
}

void DisplayLine::eraseToCursor() {
    std::fill_n(m_places.begin(), m_cursor + 1, u' ');
    moveTo(0);
}
