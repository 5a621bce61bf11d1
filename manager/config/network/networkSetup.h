// Brings the phone onto its network in steps, from the cable to the settings and certificates. The table of all steps
// stands in networkSetup.cpp.
#pragma once

#include <span>

// What has to happen after a step.
enum class NetSetupResult {
    done = 0,         // the next step follows
    failed = -1,      // network set-up ends here; the phone starts with what it has
    softReset = 99,   // the step has learned something that earlier ones need: they all begin again
    restart = 999,    // the phone must restart
    tryAgain = 1000,  // a server is not there yet: all steps begin again, as often as it takes
};

struct NetSetupStep {
    const char* name;         // for the log
    NetSetupResult (*act)();  // may wait, for example for a server
};
std::span<const NetSetupStep> networkSteps();

// Takes the steps in their order, and all of them again after softReset or tryAgain. Answers done after the last step,
// or what ended the set-up: failed or restart. After `restart` the caller must restart the phone.
//
// No loop of resets lasts for ever: the phone counts the steps that answer softReset or restart, also across its
// restarts, until it registers. The 31st such answer always counts as `restart`, and later ones as `done`.
NetSetupResult IPTnetSet(std::span<const NetSetupStep> steps = networkSteps());
