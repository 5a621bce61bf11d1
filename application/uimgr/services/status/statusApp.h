// The service that shows status screens. It has a claim for the focus while any screen is posted, shows the one with
// the highest priority, and passes keys to that screen's key handler.
#pragma once

#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/status/statusScreenList.h"
#include "application/uimgr/services/status/statusScreenView.h"
#include "core/messages/taskMessage.h"

class CStatusApp {
public:
    using Clock = StatusScreenList::Clock;

    // --- For the task "tStatusApp" ---
    bool handle(const TaskMessage& message);  // returns false unless the message is from statusScreenMessages.h
    void onFocusChanged(const FocusSetMsg& message);
    void handleKey(int key);
    void changeLanguage();  // redraws the screen in the current language
    void update();          // removes expired screens, and shows the front one. Call at the time of nextUpdate()
    std::optional<Clock::time_point> nextUpdate() const { return m_nextTry ? m_nextTry : m_screens.nextExpiry(); }

    // --- Not used by the phone ---
    // Despite its name, removes the notice that a USB drive is logging a user in, if it is the front screen.
    static void keyToScreen();

private:
    void removeUsbLoginNotice();
    FocusClaim claimFor(const StatusScreenContent& content) const;
    void claimFocus(const std::optional<FocusClaim>& claim);
    void show(const StatusScreenContent& content);
    void leaveDisplay();
    void callScreenKeyHandler(int key, int id);

    StatusScreenList m_screens;
    StatusScreenView m_view;
    StatusScreenPointer m_shown;  // nullptr while another application has the display
    bool m_hasFocus = false;
    std::optional<FocusClaim> m_claim;           // as last sent to the UI manager
    std::optional<Clock::time_point> m_nextTry;  // when to retry after a claim could not be sent
};
