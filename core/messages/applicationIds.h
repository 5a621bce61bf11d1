// The applications that can get the focus, and the task that runs each of them.
#pragma once

#include "core/messages/taskNumbers.h"

enum UiAppId : int {
    UIAPP_UIMANAGER = 0,  // no application
    UIAPP_STATUSAPP = 1,  // notices and prompts of the phone, for example the login screen
    UIAPP_CRAFT = 2,      // the menu for administrators
    UIAPP_PHONE = 4,
    UIAPP_MAINMENU = 5,  // on this phone, UIAPP_OPTIONS gets the focus instead
    UIAPP_CONTACTS = 6,
    UIAPP_CALLLOG = 7,
    UIAPP_OPTIONS = 8,
    UIAPP_WEB = 9,
    UIAPP_BLUETOOTH = 10,  // not part of this phone
    UIAPP_REMOTEAPP = 13,  // screens drawn by a small-office call server
};

// Returns a TaskNumber, or 0 if the application has no task of its own.
constexpr int taskOfApplication(int application) {
    switch (application) {
        case UIAPP_STATUSAPP:
            return TASK_STATUSAPP;
        case UIAPP_CRAFT:
            return TASK_CRAFT;
        case UIAPP_PHONE:
            return TASK_PHONE;
        case UIAPP_CONTACTS:
            return TASK_ADDRBK;
        case UIAPP_CALLLOG:
            return TASK_CALLLOG;
        case UIAPP_OPTIONS:
            return TASK_OPTIONS;
        case UIAPP_WEB:
            return TASK_WBMONITOR;
        case UIAPP_REMOTEAPP:
            return TASK_REMOTEAPP;
    }
    return 0;
}
