// Dials a complete number at a pace that the server can follow: in blocks if the server supports them, otherwise key by
// key. A comma is a pause of two seconds.
#pragma once

#include <chrono>
#include <deque>
#include <string>
#include <vector>

#include "core/timers/messageTimer.h"

struct DialStep {
    enum Kind {
        key,         // a single digit
        block,       // several digits in one message
        smartBlock,  // a block to which the server applies its dial plan
    };
    std::chrono::milliseconds delay;  // before this step
    Kind kind;
    std::string digits;
    bool operator==(const DialStep&) const = default;
};

// `characters`: those of the dial pad, and commas. `enbloc`: the server supports blocks. `smart`: the server applies
// its dial plan to the first block. Only with `smart` may the number start with "+", and is then a block even without
// `enbloc`.
std::vector<DialStep> dialSteps(std::string_view characters, bool enbloc, bool smart);

// The caller holds the lock "Dsem".
class DialStrings {
public:
    // Dials on the appearance `call`, on which the caller must have begun a call, after any steps that are still
    // pending there. Pending steps for another appearance are discarded, as are these steps if the user leaves the
    // call. If the same steps are already pending, the user has pressed a key twice, and they are not added again.
    void dial(const std::vector<DialStep>& steps, int call);
    void AbortStrDial();  // discards the pending steps
    void runNextStep();   // call when PhoneTimer::dialStep has expired

private:
    void schedule();
    bool sendBlock(const DialStep& step);
    bool hasLeftCall();  // returns true if the appearance was in use, but no longer is

    std::deque<DialStep> m_steps;
    int m_call = -1;
    bool m_callWasInUse = false;
    MessageTimer m_timer;
};

DialStrings& dialStrings();
