// The service behind the status screens: keeps the posted ones in order, asks for the display while there are any, and
// hands keys to the owner of the screen in front.
#pragma once

#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/status/statusScreenList.h"
#include "application/uimgr/services/status/statusScreenView.h"
#include "core/messages/taskMessage.h"

class CStatusApp {
public:
    using Clock = StatusScreenList::Clock;

    // From any task: takes the notice of an automatic USB login away, if that is the screen in front.
    static void keyToScreen();

    // --- For its task ---
    bool take(const TaskMessage& message);  // false: none of statusScreenMessages.h
    void takeFocus(const FocusSetMsg& message);
    void takeKey(int key);
    void changeLanguage();
    void update();  // after a change, and at the time that nextUpdate() tells
    std::optional<Clock::time_point> nextUpdate() const { return m_nextTry ? m_nextTry : m_screens.nextExpiry(); }

private:
    void dismissUsbLoginNotice();
    FocusClaim claimFor(const StatusScreenContent& content) const;
    void claimFocus(const std::optional<FocusClaim>& claim);
    void show(const StatusScreenContent& content);
    void leaveDisplay();
    void callScreenKeyHandler(int key, int id);

    StatusScreenList m_screens;
    StatusScreenView m_view;
    StatusScreenPointer m_shown;  // null while another application has the display
    bool m_hasFocus = false;
    std::optional<FocusClaim> m_claim;           // what the UI manager knows
    std::optional<Clock::time_point> m_nextTry;  // to tell it of a change
};
