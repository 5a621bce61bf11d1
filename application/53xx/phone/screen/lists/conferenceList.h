// The parties of a conference. The server names one party for each press of the button "Conf Display", so the phone
// presses it until a name is repeated. To silence or drop a party, it stops when the server has named that party.
#pragma once

#include <string>
#include <vector>

#include "application/53xx/phone/screen/lists/listCursor.h"

class ConferenceList {
public:
    // These four start pressing the button. They do nothing while the phone is still pressing it for an earlier call.
    void start(int call);  // `call`: the appearance with the conference
    void refresh();        // requests all names again
    void silenceSelected() { step(seekingToSilence); }
    void dropSelected() { step(seekingToDrop); }

    // Handles the server's next text: the name of a party or, after the button "Silence", the new text for the silenced
    // party in the list.
    void handleDisplayLine(const std::u16string& line);
    void stopStepping() { m_state = idle; }  // call when the server refuses the button. The list keeps its parties
    void stop();                             // clears the list, and what the button has put on the server's display
    void stopForCall(int call);              // calls stop() if the conference is on this appearance

    bool isStepping() const { return m_state != idle; }  // the phone is waiting for the server's next text
    // True from start() to stop(), which is also called when the names are not available or no party is left.
    bool isActive() const { return m_active; }
    // Empty until start() has received all names. refresh() replaces the names when it has received all of them.
    const std::vector<std::u16string>& parties() const { return m_parties; }

    ListCursor cursor;

private:
    // What the phone is pressing the button for. awaitingResult: it has pressed "Silence".
    enum State { idle, collecting, seekingToSilence, awaitingResult, seekingToDrop };

    void step(State purpose);
    void silenceOrDropTarget();
    void finishRound(const std::u16string& repeated);
    void removeTarget();
    void fail();

    State m_state = idle;
    bool m_active = false;
    int m_call = -1;  // the appearance with the conference
    std::vector<std::u16string> m_parties;
    std::vector<std::u16string> m_named;  // received since step()
    int m_target = 0;                     // the position of the party to silence or drop
};
