// The hours for which a guest or a visiting user has the phone. CLoginScreen1::startStay() begins them.
#pragma once

bool hasVisitingUserServers();  // the settings name call servers for visiting users, and one has an IPv4 address

// Call it when the hours are over: logs the user off. During a call, or while the phone has lost its server, tries
// again every second.
void onGuestStayOver();
