// Warns a guest or a visiting user some minutes before their time is over.
#pragma once

// Call it after they have logged in. The warning comes GUESTWARNING minutes before GUESTDURATION hours are over.
void startGuestWarningTimer();
void closeGuestWarningScreen();  // removes the warning, and stops the timer
bool isGuestWarningShown();      // also true while a more important screen covers the warning

void showGuestWarningScreen();  // the timer calls this
