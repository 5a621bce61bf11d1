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

    // Takes the server's next text: the name of a party or, after the button "Silence", the new text for the silenced
    // party in the list.
    void handleDisplayLine(const std::u16string& line);
    void stopStepping() { m_state = idle; }  // the server refuses: presses no more, and keeps the list as it is
    void stop();                             // clears the list, and what the button has put on the server's display
    void stopForCall(int call);              // calls stop() if the conference is on this appearance

    bool isStepping() const { return m_state != idle; }  // the phone waits for the server's next text
    // From start() to stop(). The list also ends by itself when it cannot get the names, or no party is left.
    bool isActive() const { return m_active; }
    // Empty until start() has brought all names. refresh() keeps the old names until it has all new ones.
    const std::vector<std::u16string>& parties() const { return m_parties; }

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
