// The options application: its menu, and what else it hears of.
#pragma once

#include "application/options/userOptions.h"
#include "application/uimgr/services/pages/menuHost.h"
#include "core/messages/to/application.h"

class OptionsApp {
public:
    OptionsApp();

    bool take(const TaskMessage& message);  // false: nobody knows it

private:
    bool takeOwn(const TaskMessage& message);
    void takeKey(int key);
    void takeFocus(const FocusSetMsg& focus);
    void comeForward(ScreenId screen);
    void startRelabelFromModule();

    MenuHost m_menu;
    UserOptions m_userOptions{[this] { m_menu.reloadSettings(); }};
    ScreenId m_next;  // when the focus comes
};

int tOptionsApp();
void answerOptionsQuestions();
