// The hours for which a guest or a visiting user has the phone. CLoginScreen1::startStay() begins them.
#pragma once

bool hasVisitingUserServers();  // the administrator has named call servers for visiting users, and one has an address

// When the hours are over: logs the guest off. During a call it comes back every second until the call has ended.
void onGuestStayOver();
