// A text that the user types on the dial pad, and its cursor.
//
// The last typed character is "pending" while another tap on its key can still change it. It follows the cursor until
// commit() makes it final. Call commit() before changing the text or the cursor, except for such a tap.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>

class MultiTapText {
public:
    MultiTapText() = default;
    explicit MultiTapText(std::u16string text) : m_text(std::move(text)) {}  // the cursor is at the start

    const std::u16string& text() const { return m_text; }
    int length() const { return static_cast<int>(m_text.size()); }
    int cursor() const { return m_cursor; }  // the number of characters before the cursor
    void setCursor(int position) { m_cursor = position; }
    std::u16string_view beforeCursor() const { return std::u16string_view(m_text).substr(0, m_cursor); }
    // The pending character, or otherwise the one before the cursor. Returns nullptr if there is none.
    char16_t* lastTyped();

    // An "offered" text is replaced by the next character that the user types.
    void setOffered(bool offered) { m_isOffered = offered; }
    bool isOffered() const { return m_isOffered; }

    // Inserts the first character of a key, which is then pending, or replaces a pending character by the next one of
    // its key. Returns the index of the character.
    int tap(int key, std::u16string_view characters);
    std::optional<int> pendingKey() const { return m_pendingKey; }  // std::nullopt if no character is pending
    bool commit();                                                  // returns false if no character was pending

    // Inserts at the cursor, and moves the cursor to the end of the inserted text.
    void insert(std::u16string_view typed);
    void erase();  // deletes the character before the cursor

private:
    std::u16string m_text;
    int m_cursor = 0;
    std::optional<int> m_pendingKey;
    int m_nextTap = 0;  // the index of the next character of the pending key
    bool m_isOffered = false;
};
