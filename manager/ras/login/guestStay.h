// Limits how long a guest or a visiting user can use the phone. CLoginScreen1::startStay() starts the timer.
#pragma once

bool hasVisitingUserServers();  // returns whether the settings contain an IPv4 call server for visiting users

// Call when the time has expired: logs the user off. During a call, or while the phone has lost its server, tries again
// every second.
void onGuestStayOver();
