// The parties of a conference. The server names one party at each press of the button "Conf Display", so the phone
// presses it until a name comes again. To silence or drop a party, it presses on until the server names that party.
#pragma once

#include <string>
#include <vector>

#include "application/53xx/phone/screen/lists/listCursor.h"

class ConferenceList {
public:
    // These four begin to press the button. They do nothing while an earlier one is still at work.
    void start(int call);  // `call`: the appearance with the conference
    void refresh();        // asks for all names again
    void silenceSelected() { step(seekingToSilence); }
    void dropSelected() { step(seekingToDrop); }

    // The server has named a party. After the button "Silence" this is the new text for the party in the list.
    void takeDisplayLine(const std::u16string& line);
    void stopStepping() { m_state = idle; }  // gives up, since the server refuses
    void end();                              // clears the list, and what the button has put on the server's display
    void endForCall(int call);               // calls end() if the conference is on this appearance

    bool isStepping() const { return m_state != idle; }  // the phone waits for the name of the next party
    bool isActive() const { return m_active; }           // from start() to end()
    const std::vector<std::u16string>& parties() const { return m_parties; }  // empty until all names are known

    ListCursor cursor;

private:
    // What the phone presses the button for.
    enum State { idle, collecting, seekingToSilence, awaitingResult, seekingToDrop };

    void step(State purpose);
    void actOnChosen();
    void finishRound(const std::u16string& repeated);
    void removeChosen();
    void fail();

    State m_state = idle;
    bool m_active = false;
    int m_call = -1;  // the appearance with the conference
    std::vector<std::u16string> m_parties;
    std::vector<std::u16string> m_named;  // since the phone has begun to press
    int m_chosen = 0;                     // the party to silence or drop
};
