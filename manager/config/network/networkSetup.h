// Brings the phone onto its network, from the link to its settings and certificates.
#pragma once

#include <span>

enum class NetSetupResult {
    done = 0,
    failed = -1,
    softReset = 99,  // begin again: what was learned changes the set-up
    restart = 999,
    tryAgain = 1000,  // begin again, as often as it takes: somebody is not there yet
};

struct NetSetupStep {
    const char* name;
    NetSetupResult (*act)();
};
std::span<const NetSetupStep> networkSteps();

// Takes the steps up to the first that does not answer done, and all of them again when that wants to begin again; it
// never answers so itself. After 30 soft resets without a registration it asks for one restart, and from then on goes
// on with what the phone has.
NetSetupResult IPTnetSet(std::span<const NetSetupStep> steps = networkSteps());
