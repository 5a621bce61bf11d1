// The application behind the Menu key: the main list, the user's options, and what belongs to them. Its task also
// prepares the options for a user who has logged in (userOptions.h).
#pragma once

#include "application/options/userOptions.h"
#include "application/uimgr/services/pages/menuHost.h"
#include "core/messages/to/application.h"

class OptionsApp {
public:
    OptionsApp();

    bool handle(const TaskMessage& message);  // false: no part of the application knows the message

private:
    bool handleOwnMessage(const TaskMessage& message);
    void handleKey(int key);
    void onFocusChanged(const FocusSetMsg& focus);
    void comeForward(ScreenId screen);
    void startRelabelFromModule();  // at the key "Label" of a button module

    MenuHost m_menu;
    UserOptions m_userOptions{[this] { m_menu.reloadSettings(); }};
    ScreenId m_next;  // the screen to show when the application gets the focus
};

int tOptionsApp();  // the body of the task, for taskTable.cpp; returns when the task must end
// Call it once, at the start. From then on other folders can ask for the brightness that the user has chosen, and
// whether the user is changing the labels of buttons.
void bindOptionsDelegates();
