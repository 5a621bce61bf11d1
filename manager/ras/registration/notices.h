// Shows the user what registration is doing, and why the call server has ended it.
#pragma once

#include "manager/ras/registration/rasDependencies.h"

struct RasEndpoint;

class Notices {
public:
    explicit Notices(RasEndpoint& ras) : m_ras(ras) {}

    // --- These show nothing during a call, or while another screen says why the phone is not logged in ---
    // Otherwise the first two tell the VPN that no server answers, and show nothing while it tests or mends its tunnel.

    // "Discover" with the address of the server that is being asked. If there is none, or the user may not see it,
    // shows "Discovering...".
    void displayDiscover();
    void displayLoginDiscover();  // "Discovering...", since several servers are asked at once
    void displayRegistering();    // "Registering"
    void displayConnecting();     // "Connecting...", while the signalling channel is being opened
    void removeProgress();        // when the server has answered: removes the notice, and with it the login screen

    // Says why the server has unregistered the phone. Not for use during a call: unlike the others, this shows its text
    // even then. `code` is the server's own number for the reason, such as 2012, which not every text shows.
    void DisplayURQreason(RasFailure reason, int code);

private:
    bool prepareSearchNotice();  // false: the notice must not be shown now
    void showStep(const std::u16string& text, LoginDialogue::Reset resetKey);

    RasEndpoint& m_ras;
    bool m_pending = false;  // removeProgress() has not been called since the last notice
};
