// Single sign-on: a program on the computer that is plugged into the phone logs the computer's user in and out at the
// phone, and locks the phone together with the computer.
//
// The phone sends a random string by LLDP, which only reaches that computer. The program proves by this string that it
// runs there.
#pragma once

struct AutoLoginReceive {
    // Starts the task "tAutoLoginReceive", if SSO_ENABLED is set. The task does not start in a VPN, with IPv6 alone,
    // without a certificate of the phone or without a trusted authority.
    static void Init();
};

// Called once, at the phone's start. Binds two delegates (platform/delegates/delegate.h): onComputerGone, called when
// the computer is unplugged, and resetSignOnValue, called when LLDP starts.
void bindSignOnDelegates();
