// A screen of the craft menu that shows a text, and a soft key that closes the screen. `title` and `leaveKey` are the
// text ids of the title and of the soft key.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class NoticeScreen : public MenuScreen {
public:
    NoticeScreen(int title, std::u16string text, int leaveKey = SK_BACK)
        : m_title(title), m_text(std::move(text)), m_leaveKey(leaveKey) {}

private:
    MenuPage buildLines() override {
        return {.title = m_title, .message = m_text, .keys = {MenuKey{}, {}, {}, menuKey(m_leaveKey, goesBack())}};
    }

    const int m_title;
    const std::u16string m_text;
    const int m_leaveKey;
};
