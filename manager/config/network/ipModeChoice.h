// Decides whether the phone speaks IPv4, IPv6 or both.
#pragma once

// Reads the settings and stores the result in stackConfiguredTo (core/net/ipMode.h). Call it whenever network set-up
// begins.
void decideTheModeOfOperation();
