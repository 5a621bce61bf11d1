// The page on which the user types one value, below its present one. Make a new one for each value, and lay it over the
// screen that asks (MenuScreen::openOnTop). It goes when the value is stored or the user gives up.
#pragma once

#include <functional>
#include <variant>

#include "application/uimgr/services/pages/menuScreen.h"
#include "application/uimgr/services/pages/typedValue.h"
#include "platform/tasks/deadline.h"

// The value is a text of letters, digits and symbols.
struct TypedText {
    int longest;            // in characters
    bool isSecret = false;  // shows a star for each character, also of Entry::present
};

struct Entry {
    int title;  // a text id
    std::u16string subTitle;
    std::u16string present;                     // the present value
    std::variant<TypedValue, TypedText> takes;  // what the user may type
    // Gets UTF-8; a TypedText may be empty. False: the value is refused, and can be mended.
    std::function<bool(const std::string& typed)> store;
};

class EntryScreen : public MenuScreen {
public:
    explicit EntryScreen(Entry entry) : m_entry(std::move(entry)) {}

    MenuPage buildLines() override;
    void open() override;
    void close() override;
    bool controlScreen(int key) override;  // types with the key

private:
    void showValue(MenuPage& page, const TypedValue& value);
    void showText(MenuPage& page) const;
    bool typeValue(const TypedValue& value, int key);
    bool typeText(int key);
    void eraseLast();
    void save(const std::string& typed);

    const Entry m_entry;
    std::string m_typed;  // of a TypedValue. A TypedText stands in the panel.
    int m_lastKey = 0;
    Deadline m_tapEnds = NO_WAIT;  // pressing the same key before this gives its next character
};
