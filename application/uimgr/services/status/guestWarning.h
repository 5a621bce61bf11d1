// Warns a guest some minutes before the phone goes back to its owner.
#pragma once

// Call it after a guest has logged in. The stay ends after GUESTDURATION hours; the warning comes GUESTWARNING minutes
// before.
void startGuestWarningTimer();
void closeGuestWarningScreen();  // removes the warning, and stops the timer
bool isGuestWarningShown();      // also true while a more important screen covers the warning

void showGuestWarningScreen();  // the timer calls this
