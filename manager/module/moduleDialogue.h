// The exchange of messages with one module. The phone repeats a message, three times at most, until the module has
// confirmed it, and then sends the next. It confirms the module's messages, and recognises those that the module has
// repeated.
#pragma once

#include <chrono>
#include <optional>
#include <vector>

#include "manager/module/moduleMessage.h"

class ModuleDialogue {
public:
    using Time = std::chrono::steady_clock::time_point;

    // What a received message, or the passing of time, has led to.
    struct Turn {
        enum Outcome {
            none,
            confirmed,  // the module has taken the phone's message
            // The module was busy, and has dropped the phone's message. checkTime() asks whether it is ready again.
            // Once isFree() is true, send the message again.
            refused,
            lost,  // the module does not confirm any more, or stays busy: the dialogue is over
        };
        Outcome outcome = none;
        std::optional<ModuleMessage> heard;  // a new message from the module
        std::vector<uint8_t> reply;          // to be sent to the module; empty: nothing
    };

    bool isFree() const { return m_state == State::idle; }              // the next message may be sent
    std::vector<uint8_t> send(const ModuleMessage& message, Time now);  // answers the octets to be sent
    void cancelSend();                        // call it if the octets of the last send() cannot be sent
    Turn handle(OctetView octets, Time now);  // a message or an acknowledgement from the module
    Turn checkTime(Time now);  // repeats what was not confirmed in time, or asks whether a busy module is ready
    std::optional<Time> nextCheck() const;  // when checkTime is due; none while isFree()

private:
    Turn handleAck(ModuleAck ack, Time now);
    Turn repeat(Time now);

    enum class State { idle, waiting, busy };
    State m_state = State::idle;
    std::vector<uint8_t> m_underWay;
    Time m_deadline{};
    int m_repetitions = 0;
    uint8_t m_sendToggle = MODULE_TOGGLE;  // of the last message; the first message will have the other value
    uint8_t m_expectedToggle = 0;
};
