// Decides whether the phone uses IPv4, IPv6 or both.
#pragma once

// Reads the settings and stores the result in stackConfiguredTo (core/net/ipMode.h). Call whenever network setup
// starts.
void decideTheModeOfOperation();
