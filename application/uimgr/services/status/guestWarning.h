// Warns guests and visiting users before their login expires.
#pragma once

// Call after they have logged in. The login lasts GUESTDURATION hours, and the warning appears GUESTWARNING minutes
// before its end.
void startGuestWarningTimer();
void closeGuestWarningScreen();  // removes the warning, and stops the timer
bool isGuestWarningShown();      // also returns true while another screen covers the warning

void showGuestWarningScreen();  // called by the timer
