// Dials a whole number at the pace that the server can follow: in blocks if the server takes them, else key by key. A
// comma is a pause of two seconds.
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
        smartBlock,  // a block whose number the server completes by its own dial plan
    };
    std::chrono::milliseconds delay;  // to wait before this step
    Kind kind;
    std::string digits;
    bool operator==(const DialStep&) const = default;
};

// `characters`: what the dial pad has, and commas. `enbloc`: the server takes blocks. `smart`: the server completes the
// first block. Only with `smart` may the number begin with "+"; such a number is a block even without `enbloc`.
std::vector<DialStep> dialSteps(std::string_view characters, bool enbloc, bool smart);

// The caller holds the lock "Dsem".
class DialStrings {
public:
    // Dials on the appearance `call`, where the caller must have begun a call, after the steps that it still has to
    // dial. What another appearance still has to dial is given up, as are these steps once the user leaves the call. If
    // exactly these steps are waiting already, the user has pressed twice: the number is dialled once.
    void dial(const std::vector<DialStep>& steps, int call);
    void AbortStrDial();  // gives up the steps that are still to be dialled
    void runNextStep();   // call it when PhoneTimer::dialStep has ended

private:
    void schedule();
    bool sendBlock(const DialStep& step);
    bool hasLeftCall();  // the appearance was in use, and is no more

    std::deque<DialStep> m_steps;
    int m_call = -1;
    bool m_callWasInUse = false;
    MessageTimer m_timer;
};

DialStrings& dialStrings();
