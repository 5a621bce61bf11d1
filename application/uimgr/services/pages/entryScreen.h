// The page on which the user types a new value. It also shows the current value. Create a new page for each value, and
// open it on top of the calling screen (MenuScreen::openOnTop). It closes when the value has been stored or the user
// cancels.
#pragma once

#include <functional>
#include <variant>

#include "application/uimgr/services/pages/menuScreen.h"
#include "application/uimgr/services/pages/typedValue.h"
#include "platform/tasks/deadline.h"

// A text of letters, digits and symbols.
struct TypedText {
    int maxLength;          // in characters
    bool isSecret = false;  // shows asterisks, also for Entry::current
};

struct Entry {
    int title;  // a text id
    std::u16string subTitle;
    std::u16string current;                     // the current value
    std::variant<TypedValue, TypedText> input;  // what the user may type
    // Gets UTF-8; a TypedText may be empty. Returns false if the value is invalid, so that the user can correct it.
    std::function<bool(const std::string& typed)> store;
};

class EntryScreen : public MenuScreen {
public:
    explicit EntryScreen(Entry entry) : m_entry(std::move(entry)) {}

    MenuPage buildLines() override;
    void open() override;
    void close() override;
    bool controlScreen(int key) override;

private:
    void showValue(MenuPage& page, const TypedValue& value);
    void showText(MenuPage& page) const;
    bool typeValue(const TypedValue& value, int key);
    bool typeText(int key);
    void eraseLast();
    void save(const std::string& typed);

    const Entry m_entry;
    std::string m_typed;  // only for a TypedValue; the panel stores a TypedText
    int m_lastKey = 0;
    Deadline m_tapDeadline = NO_WAIT;  // until then, pressing the same key again selects its next character
};
