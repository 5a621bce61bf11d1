// Single sign-on: a program on the computer that is plugged into the phone logs the computer's user in to the phone and
// off again, and locks the phone together with the computer.
//
// The phone sends a random string by LLDP, which reaches only that computer. With this string, the program proves that
// it runs there.
#pragma once

struct AutoLoginReceive {
    // Starts the task "tAutoLoginReceive" if SSO_ENABLED is set. Does not start it with a VPN, with IPv6 only, without
    // a certificate for the phone, or without a trusted authority.
    static void Init();
};

// Call once, at startup. Binds two delegates (platform/delegates/delegate.h): onComputerGone, called when the computer
// is unplugged, and resetSignOnValue, called when LLDP starts.
void bindSignOnDelegates();
