// Shows what the small-office server describes, sends it the keys, and has its forms filled in. Only in "tRemoteApp".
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

    bool take(const TaskMessage& message);

    static bool isActive();  // the server has shown a screen, and the user is still logged in there. Any task may ask.
    static bool formHasRoom();  // for another character; asked by its panel, in this task

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;

    void takeNews(RemoteAppNews news);
    static void giveUpForm();
    void takeFocus(const FocusSetMsg& focus);
    void endCall() const;
    void takeKey(int key);
    void end();

    CScrollPanel& listPanel() const;
    int listLines() const;
    void show();
    void showList();
    void showForm();
    void showCaptions(CScrollPanel& panel) const;
    void showSoftKeys(CScrollPanel& panel) const;
    void keepTime();  // also while another application has the screen
    void countSeconds();
    void takeTurns();

    struct Panels {
        CScrollPanel& list;
        CScrollPanel& form;
        CScrollPanel& block;
    };
    const Panels m_panels;
    const int m_linesOfList;
    RemoteAppForm m_form{m_panels.form};
    RemoteAppData m_data;  // as it was when it was last shown
    bool m_isInFront = false;
    MessageTimer m_second;
    MessageTimer m_turn;
};
