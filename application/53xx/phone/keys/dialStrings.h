// Dials a whole number at the pace that the server can follow: in blocks where it takes them, else key by key, with
// two seconds for every comma.
#pragma once

#include <chrono>
#include <deque>
#include <string>
#include <vector>

#include "core/timers/messageTimer.h"

struct DialStep {
    enum Kind { key, block, smartBlock };
    std::chrono::milliseconds delay;  // before it
    Kind kind;
    std::string digits;
    bool operator==(const DialStep&) const = default;
};

// "smart": the server completes the number itself, and understands a "+" in front.
std::vector<DialStep> dialSteps(std::string_view characters, bool enbloc, bool smart);

// Under "Dsem".
class DialStrings {
public:
    void dial(const std::vector<DialStep>& steps, int call);  // on that appearance, after what it dials there
    void AbortStrDial();
    void takeNextStep();  // when its timer says so

private:
    void schedule();
    bool sendBlock(const DialStep& step);
    bool hasLeftCall();

    std::deque<DialStep> m_steps;
    int m_call = -1;
    bool m_callWasInUse = false;
    MessageTimer m_timer;
};

DialStrings& dialStrings();
