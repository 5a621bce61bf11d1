// The service behind the status screens. It sorts the posted screens, asks for the focus while there are any, shows the
// most important one, and hands the keys to the owner of that screen.
#pragma once

#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/status/statusScreenList.h"
#include "application/uimgr/services/status/statusScreenView.h"
#include "core/messages/taskMessage.h"

class CStatusApp {
public:
    using Clock = StatusScreenList::Clock;

    // Removes the notice that a user is being logged in by a USB drive, if that notice is in front. Sends no key. Only
    // tests call it.
    static void keyToScreen();

    // --- For the task "tStatusApp" ---
    bool handle(const TaskMessage& message);  // false: the message is not one of statusScreenMessages.h
    void onFocusChanged(const FocusSetMsg& message);
    void handleKey(int key);
    void changeLanguage();  // draws the screen anew, in the language that has just been chosen
    void update();          // shows what is due. Call it at the time of nextUpdate(), if there is one
    std::optional<Clock::time_point> nextUpdate() const { return m_nextTry ? m_nextTry : m_screens.nextExpiry(); }

private:
    void removeUsbLoginNotice();
    FocusClaim claimFor(const StatusScreenContent& content) const;
    void claimFocus(const std::optional<FocusClaim>& claim);
    void show(const StatusScreenContent& content);
    void leaveDisplay();
    void callScreenKeyHandler(int key, int id);

    StatusScreenList m_screens;
    StatusScreenView m_view;
    StatusScreenPointer m_shown;  // null while another application has the display
    bool m_hasFocus = false;
    std::optional<FocusClaim> m_claim;           // the claim that the UI manager has, if any
    std::optional<Clock::time_point> m_nextTry;  // when to send a claim again that could not be sent
};
