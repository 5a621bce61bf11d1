// Network setup: runs the steps in the table of networkSetup.cpp, from the link to the settings and certificates.
#pragma once

#include <span>

// The result of a step, and what follows it.
enum class NetSetupResult {
    done = 0,         // continue with the next step
    failed = -1,      // end network setup; the phone starts with what it has
    softReset = 99,   // run all steps again, since this step has changed what earlier steps depend on
    restart = 999,    // restart the phone
    tryAgain = 1000,  // run all steps again, since a server is not available yet; not limited
};

struct NetSetupStep {
    const char* name;         // for the log
    NetSetupResult (*run)();  // may block, for example to wait for a server
};
std::span<const NetSetupStep> networkSteps();

// Runs the steps in order, and starts again after softReset or tryAgain. Returns `done` after the last step, or the
// result that ended network setup: `failed` or `restart`. After `restart` the caller must restart the phone.
//
// To prevent endless loops, the phone counts the results softReset and restart until it registers. The count survives a
// restart. After 30 of them, the next one always restarts the phone, and all later ones are treated as `done`.
NetSetupResult IPTnetSet(std::span<const NetSetupStep> steps = networkSteps());
