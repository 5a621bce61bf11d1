// The application that the Menu key opens, with the main list and the user's options. Its task also prepares the
// options when a user logs in (userOptions.h).
#pragma once

#include "application/options/userOptions.h"
#include "application/uimgr/services/pages/menuHost.h"
#include "core/messages/to/application.h"

class OptionsApp {
public:
    OptionsApp();

    bool handle(const TaskMessage& message);  // returns false if the message is unknown

private:
    bool handleOwnMessage(const TaskMessage& message);
    void handleKey(int key);
    void onFocusChanged(const FocusSetMsg& focus);
    void openAt(ScreenId screen);   // requests the focus, and shows this screen
    void startRelabelFromModule();  // for the key "Label" of a button module

    MenuHost m_menu;
    UserOptions m_userOptions{[this] { m_menu.reloadSettings(); }};
    ScreenId m_next;  // the screen to show when the application gets the focus
};

int tOptionsApp();  // the entry point, for taskTable.cpp; returns when the task has been told to stop
// Call once, at startup. Binds the delegates for the chosen brightness and for whether the user is changing labels.
void bindOptionsDelegates();
