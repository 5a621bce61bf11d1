// Warns a guest some minutes before the phone goes back to its owner.
#pragma once

void startGuestWarningTimer();  // after a guest has logged in; GUESTWARNING minutes before GUESTDURATION hours are over
void closeGuestWarningScreen();  // and no warning comes any more
bool isGuestWarningShown();

void showGuestWarningScreen();  // what the timer does
