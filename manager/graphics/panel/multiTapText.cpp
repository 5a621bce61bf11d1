#include "manager/graphics/panel/multiTapText.h"

char16_t* MultiTapText::lastTyped() {
    const int index = m_pendingKey ? m_cursor : m_cursor - 1;
    return index < 0 ? nullptr : &m_text[index];
}

int MultiTapText::tap(int key, std::u16string_view characters) {
    if (m_isOffered)
        *this = {};
    const int index = m_nextTap < std::ssize(characters) ? m_nextTap : 0;
    m_text.replace(m_cursor, m_pendingKey ? 1 : 0, 1, characters[index]);
    m_pendingKey = key;
    m_nextTap = index + 1;
    return index;
}

bool MultiTapText::commit() {
    if (!m_pendingKey)
        return false;
    ++m_cursor;
    m_pendingKey.reset();
    m_nextTap = 0;
    return true;
}

void MultiTapText::insert(std::u16string_view typed) {
    if (m_isOffered)
        *this = {};
    m_text.insert(m_cursor, typed);
    m_cursor += static_cast<int>(typed.size());
}

void MultiTapText::erase() {
    m_text.erase(--m_cursor, 1);
    m_isOffered = false;
}
