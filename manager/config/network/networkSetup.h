// Brings the phone onto its network, from the link to its settings and certificates.
#pragma once

#include <span>

enum class NetSetupResult {
    done = 0,
    failed = -1,
    softReset = 99,  // begin again: what was learned changes the set-up
    restart = 999,
};

// A step without an action keeps the place of a part that is not built yet.
struct NetSetupStep {
    const char* name;
    NetSetupResult (*act)();
};

NetSetupResult IPTnetSet();
NetSetupResult runNetworkSteps(std::span<const NetSetupStep> steps);  // up to the first that does not answer done
std::span<const NetSetupStep> networkSteps();

void releaseNetwork();  // before a restart: gives the addresses back
