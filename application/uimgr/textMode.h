// Which application's editor has the dial pad.
#pragma once

class Focus;

class TextMode {
public:
    explicit TextMode(const Focus& focus) : m_focus(focus) {}

    void request(int application, bool on);  // and answers it
    void withdraw();                         // a call has become active
    void followFocus();                      // whoever has lost the screen for good loses the dial pad too

    // While its application is in front; one that has lent the screen finds its editor as it was.
    bool hasDialPad() const;

private:
    const Focus& m_focus;
    int m_holder = 0;
};
