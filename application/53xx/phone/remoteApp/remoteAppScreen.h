// Shows the screens and input forms that the small-office server describes, and sends the user's keys to the server.
// Only for "tRemoteApp".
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

    bool handle(const TaskMessage& message);  // returns false if the message is unknown

    // Returns true from the server's first text for such a screen until the user logs off or the phone switches to
    // another kind of server, also while another application is in front. Thread-safe.
    static bool isActive();
    static bool formHasRoom();  // returns false if the selected line of the open form is full

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;

    void handleEvent(RemoteAppEvent event);
    static void requestFormAgain();
    void onFocusChanged(const FocusSetMsg& focus);
    void reclaimDialPad() const;
    void handleKey(int key);
    void close();  // also closes the form, and releases the display

    CScrollPanel& listPanel() const;
    int listLines() const;
    void show();
    void showList();
    void showForm();
    void showCaptions(CScrollPanel& panel) const;
    void showSoftKeys(CScrollPanel& panel) const;
    void startClock();  // for lines with a timer. It also runs while another application is in front
    void countSeconds();
    void alternateTexts();  // shows the other half of a text that is too long for its field

    struct Panels {
        CScrollPanel& list;
        CScrollPanel& form;
        CScrollPanel& block;  // for a list in two columns
    };
    const Panels m_panels;
    const int m_linesOfList;  // of a list in one column; see listLines() for the current list
    RemoteAppForm m_form{m_panels.form};
    RemoteAppData m_data;  // a copy of what is displayed
    bool m_isInFront = false;
    MessageTimer m_clockTimer;
    MessageTimer m_alternateTimer;
};
