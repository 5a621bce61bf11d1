// The hours for which a guest or a visiting user has the phone. CLoginScreen1::startStay() begins them.
#pragma once

bool hasVisitingUserServers();  // the administrator has named call servers for visiting users, and one has an address

// To be called when the hours are over: logs the guest off. During a call, or while the phone has lost its server, it
// starts a timer that calls it again a second later.
void onGuestStayOver();
