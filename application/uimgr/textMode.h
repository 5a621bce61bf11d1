// Whether an editor of the application in front has the dial pad.
#pragma once

class Outbox;

class TextMode {
public:
    explicit TextMode(Outbox& outbox) : m_outbox(outbox) {}

    void request(int application, bool on, bool hasFocus);  // and answers it
    void withdraw();                                        // for a call, or since the application loses the screen

    bool isHeld() const { return m_holder != 0; }

private:
    Outbox& m_outbox;
    int m_holder = 0;
};
