// Shows the user the progress of a registration, and why the call server has ended it.
#pragma once

#include "manager/ras/registration/rasDependencies.h"

struct RasEndpoint;

class Notices {
public:
    explicit Notices(RasEndpoint& ras) : m_ras(ras) {}

    // --- These show nothing during a call, or while another screen says why the phone is not logged in ---
    // The first two also notify the VPN that no server answers, and show nothing while it tests or restores its tunnel.

    // Shows "Discover" with the address of the server that is being asked, or "Discovering..." if there is no address
    // or the user may not see it.
    void displayDiscover();
    void displayLoginDiscover();  // "Discovering...", for several servers that are asked in parallel
    void displayRegistering();    // "Registering"
    void displayConnecting();     // "Connecting...", while the signalling channel is being opened
    void removeProgress();        // call when the server has answered: removes the notice and the login screen

    // Shows why the server has unregistered the phone. Use it only outside a call: unlike the others, it would show its
    // text even then. `code` is the server's own number for the reason, such as 2012. Not every text contains it.
    void DisplayURQreason(RasFailure reason, int code);

private:
    bool prepareSearchNotice();  // returns false if the notice must not be shown now
    void showStep(const std::u16string& text, LoginDialogue::Reset resetKey);

    RasEndpoint& m_ras;
    bool m_pending = false;  // a notice has been shown since the last call of removeProgress()
};
