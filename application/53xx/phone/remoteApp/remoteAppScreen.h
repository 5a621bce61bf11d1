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

    bool handle(const TaskMessage& message);  // false: this task does not know the message

    // True from the first text that the server sends for such a screen until the user logs off or the phone changes to
    // another kind of server, also while another application is in front. Any task may ask.
    static bool isActive();
    static bool formHasRoom();  // false: the selected line of the open form is full. Only for "tRemoteApp"

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;

    void handleEvent(RemoteAppEvent event);
    static void requestFormAgain();  // a part of the server's form is overdue: asks the server to send the form again
    void onFocusChanged(const FocusSetMsg& focus);
    void reclaimDialPad() const;  // after a call: the dial keys type into the open form again
    void handleKey(int key);
    void close();  // closes the form, and leaves the display to another application

    CScrollPanel& listPanel() const;
    int listLines() const;
    void show();
    void showList();
    void showForm();
    void showCaptions(CScrollPanel& panel) const;
    void showSoftKeys(CScrollPanel& panel) const;
    // Starts the clock of the lines with a timer. It also runs while another application is in front.
    void startClock();
    void countSeconds();
    void alternateTexts();  // shows the other half of a text that is too long for its field

    struct Panels {
        CScrollPanel& list;
        CScrollPanel& form;
        CScrollPanel& block;  // for a list in two columns
    };
    const Panels m_panels;
    const int m_linesOfList;  // of a list in one column; listLines() tells how many the present list has
    RemoteAppForm m_form{m_panels.form};
    RemoteAppData m_data;  // a copy of what shows now
    bool m_isInFront = false;
    MessageTimer m_second;
    MessageTimer m_turn;
};
