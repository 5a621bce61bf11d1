#include "application/53xx/phone/display/displayLine.h"

#include <algorithm>

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/display/collapseSpaces.h"

namespace {
// The protocol has letters for the first 48 appearances.
constexpr std::u16string_view LETTERS = u"abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUV";
}  // namespace

int DisplayLine::callAppearance(bool byNumber) const {
    if (m_text[1] != u'=')
        return NO_BUTTON;
    const size_t index = byNumber ? m_text[0] - size_t{1} : LETTERS.find(m_text[0]);  // the first is "\1=" or "a="
    return index < MAX_CAFB ? static_cast<int>(index) : NO_BUTTON;
}

std::u16string DisplayLine::callText() const {
    return std::u16string(withoutTrailingSpaces(text().substr(PREFIX_LENGTH)));
}

void DisplayLine::put(char16_t unit) {
    m_text[m_cursor] = unit;
    m_cursor = std::min(m_cursor + 1, LENGTH - 1);
}

void DisplayLine::echoDigit(char16_t digit) {
    put(digit);
}

void DisplayLine::write(char16_t unit) {
    put(unit);
    m_serverCursor = std::max(m_serverCursor, m_cursor);
}

void DisplayLine::moveTo(size_t column) {
    m_cursor = m_serverCursor = std::min(column, LENGTH - 1);
}

void DisplayLine::eraseToEnd() {
    std::fill(m_text.begin() + m_cursor, m_text.end(), u' ');
}

void DisplayLine::eraseToCursor() {
    std::fill_n(m_text.begin(), m_cursor + 1, u' ');
    moveTo(0);
}
