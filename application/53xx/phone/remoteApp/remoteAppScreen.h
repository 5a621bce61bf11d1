// Shows the screens that the small-office server describes, sends that server the user's keys, and lets the user fill
// in its forms. Only in "tRemoteApp".
#pragma once

#include "application/53xx/phone/remoteApp/remoteAppForm.h"
#include "core/messages/to/application.h"
#include "core/messages/to/remoteApp.h"
#include "core/timers/messageTimer.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class RemoteAppScreen : private CInterfaceScrollPanel {
public:
    RemoteAppScreen();
    ~RemoteAppScreen();

    bool take(const TaskMessage& message);  // false: the message is none that this task knows

    // The server has shown a screen, and the user is still logged in there. Any task may ask.
    static bool isActive();
    static bool formHasRoom();  // the selected line takes another character, or no form is open

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;

    void takeNews(RemoteAppNews news);
    static void giveUpForm();
    void takeFocus(const FocusSetMsg& focus);
    void endCall() const;  // gives the form the dial pad back
    void takeKey(int key);
    void end();

    CScrollPanel& listPanel() const;
    int listLines() const;
    void show();
    void showList();
    void showForm();
    void showCaptions(CScrollPanel& panel) const;
    void showSoftKeys(CScrollPanel& panel) const;
    void keepTime();  // starts the clock of the lines with a timer. It also runs while another application is in front
    void countSeconds();
    void takeTurns();  // shows the other half of a text that is too long for its field

    struct Panels {
        CScrollPanel& list;
        CScrollPanel& form;
        CScrollPanel& block;
    };
    const Panels m_panels;
    const int m_linesOfList;
    RemoteAppForm m_form{m_panels.form};
    RemoteAppData m_data;  // a copy of what shows now
    bool m_isInFront = false;
    MessageTimer m_second;
    MessageTimer m_turn;
};
