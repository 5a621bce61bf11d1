// The hours for which a guest or a visiting user has the phone. When they are over, and no call is up, a guest gives
// way to the owner and a visiting user to the login screen.
#pragma once

bool hasVisitingUserServers();

// For "tPTunnel", under no lock: it logs off.
void onGuestStayOver();
