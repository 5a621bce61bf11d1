// A text that the user types on the dial pad, and its cursor.
//
// The character that was typed last is "pending" while another tap on its key can still change it. It stands behind the
// cursor until commit() makes it final. Except for such a tap, call commit() before you change the text or the cursor.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>

class MultiTapText {
public:
    MultiTapText() = default;
    explicit MultiTapText(std::u16string text) : m_text(std::move(text)) {}  // the cursor stands at its start

    const std::u16string& text() const { return m_text; }
    int length() const { return static_cast<int>(m_text.size()); }
    int cursor() const { return m_cursor; }  // how many characters stand before the cursor
    void setCursor(int position) { m_cursor = position; }
    std::u16string_view beforeCursor() const { return std::u16string_view(m_text).substr(0, m_cursor); }
    char16_t* lastTyped();  // the pending character, or else the one before the cursor. Null: there is none

    // The next character that the user types replaces the whole text if that is "offered".
    void setOffered(bool offered) { m_isOffered = offered; }
    bool isOffered() const { return m_isOffered; }

    // Inserts the first of a key's characters, which is then pending. Another tap on the key puts the next character in
    // its place. Returns the index of the character.
    int tap(int key, std::u16string_view characters);
    std::optional<int> pendingKey() const { return m_pendingKey; }  // the key of the pending character, if there is one
    bool commit();                                                  // false: no character was pending

    void insert(std::u16string_view typed);  // at the cursor, which then stands behind it
    void erase();                            // the character before the cursor

private:
    std::u16string m_text;
    int m_cursor = 0;
    std::optional<int> m_pendingKey;
    int m_nextTap = 0;  // the index of the character that the next tap on the pending key gives
    bool m_isOffered = false;
};
