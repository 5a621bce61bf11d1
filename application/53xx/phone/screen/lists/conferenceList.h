// The parties of a conference. The server names one at each press of "Conf Display", so the phone presses that button
// until a name comes again; to act on a party it steps on until that one is named.
#pragma once

#include <string>
#include <vector>

#include "application/53xx/phone/screen/lists/listCursor.h"

class ConferenceList {
public:
    // These do nothing while the phone still steps through the parties.
    void start(int call);
    void refresh();
    void silenceSelected() { step(seekingToSilence); }
    void dropSelected() { step(seekingToDrop); }

    void takeDisplayLine(const std::u16string& line);
    void stopStepping() { m_state = idle; }
    void end();
    void endWith(int call);  // if it was about that one

    bool isStepping() const { return m_state != idle; }
    bool isActive() const { return m_active; }
    const std::vector<std::u16string>& parties() const { return m_parties; }  // none until all are known

    ListCursor cursor;

private:
    enum State { idle, collecting, seekingToSilence, awaitingResult, seekingToDrop };

    void step(State purpose);
    void actOnChosen();
    void finishRound(const std::u16string& repeated);
    void removeChosen();
    void fail();

    State m_state = idle;
    bool m_active = false;
    int m_call = -1;  // the appearance of the conference
    std::vector<std::u16string> m_parties;
    std::vector<std::u16string> m_named;  // in this round
    int m_chosen = 0;
};
