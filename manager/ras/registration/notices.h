// What registration tells the user while it is at work.
#pragma once

#include "manager/ras/registration/rasNeighbours.h"

struct RasEndpoint;

class Notices {
public:
    explicit Notices(RasEndpoint& ras) : m_ras(ras) {}

    // These go when a server answers. None is shown during a call or while the phone waits in the background.
    void displayDiscover();
    void displayLoginDiscover();  // without an address: several servers are asked
    void displayRegistering();
    void displayConnecting();
    void removeProgress();

    // Why the server has unregistered the phone, by its code.
    void DisplayURQreason(RasFailure reason, int code);

private:
    bool maySearchBeShown();
    void showStep(const std::u16string& text, LoginDialogue::Reset reset);

    RasEndpoint& m_ras;
    bool m_pending = false;
};
