// One message after the other to one module, each until it is confirmed; and what the module says, each once.
#pragma once

#include <chrono>
#include <optional>
#include <vector>

#include "manager/module/moduleMessage.h"

class ModuleDialogue {
public:
    using Time = std::chrono::steady_clock::time_point;

    // What a turn has brought, and what is to be sent because of it.
    struct Turn {
        enum Outcome {
            none,
            taken,    // the message under way
            refused,  // it, and it is gone
            lost,     // the module answers no more
        };
        Outcome outcome = none;
        std::optional<ModuleMessage> heard;
        std::vector<uint8_t> reply;  // empty: nothing
    };

    bool isFree() const { return m_state == State::idle; }  // for the next message
    std::vector<uint8_t> send(const ModuleMessage& message, Time now);
    void giveUp() { m_state = State::idle; }  // the message just sent, which has not reached the line
    Turn take(OctetView octets, Time now);
    Turn checkTime(Time now);
    std::optional<Time> nextCheck() const;

private:
    Turn takeReceipt(ModuleReceipt receipt, Time now);
    Turn repeat(Time now);

    enum class State { idle, waiting, busy };
    State m_state = State::idle;
    std::vector<uint8_t> m_underWay;
    Time m_patienceEnds{};
    int m_repetitions = 0;
    uint8_t m_sendToggle = MODULE_TOGGLE;  // so that the first message has none
    uint8_t m_expectedToggle = 0;
};
