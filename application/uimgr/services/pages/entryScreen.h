// The page on which one value is typed, below the present one. It is laid over the screen that asks for it, and gone
// once the value is stored or the user gives up.
#pragma once

#include <functional>
#include <variant>

#include "application/uimgr/services/pages/menuScreen.h"
#include "application/uimgr/services/pages/typedValue.h"
#include "platform/tasks/deadline.h"

// Letters, digits and symbols. A secret is not shown while it is typed, and should have no present value.
struct TypedText {
    int longest;
    bool isSecret = false;
};

struct Entry {
    int title;
    std::u16string subTitle;
    std::u16string present;  // value
    std::variant<TypedValue, TypedText> takes;
    std::function<bool(const std::string& typed)> store;  // in UTF-8; false: an error tone, and the text can be mended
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
    std::string m_typed;  // unless it is a text: the panel keeps that
    int m_lastKey = 0;
    Deadline m_tapEnds = NO_WAIT;  // until then the same key goes on to its next character
};
