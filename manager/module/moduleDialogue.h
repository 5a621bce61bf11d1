// Exchanges messages with one module. The phone retransmits a message, three times at most, until the module has
// confirmed it, and then sends the next one. It confirms the module's messages, and detects retransmitted ones.
#pragma once

#include <chrono>
#include <optional>
#include <vector>

#include "manager/module/moduleMessage.h"

class ModuleDialogue {
public:
    using Time = std::chrono::steady_clock::time_point;

    // What follows from a received message or a timeout.
    struct Result {
        enum Outcome {
            none,
            confirmed,  // the module has accepted the phone's message
            // The module was busy, and has dropped the phone's message. checkTime() polls it until it is ready. When
            // isFree() returns true, send the message again.
            refused,
            lost,  // the module no longer confirms messages, or stays busy: disconnect it
        };
        Outcome outcome = none;
        std::optional<ModuleMessage> received;  // a new message from the module
        std::vector<uint8_t> reply;             // to be sent to the module, unless empty
    };

    bool isFree() const { return m_state == State::idle; }              // the next message can be sent
    std::vector<uint8_t> send(const ModuleMessage& message, Time now);  // returns the octets to be sent
    void cancelSend();                                                  // call if the result of send() cannot be sent
    Result handle(OctetView octets, Time now);  // a message or an acknowledgement from the module
    Result checkTime(Time now);                 // retransmits an unconfirmed message, or polls a busy module
    std::optional<Time> nextCheck() const;      // when checkTime is due; std::nullopt while isFree()

private:
    Result handleAck(ModuleAck ack, Time now);
    Result repeat(Time now);

    enum class State { idle, waiting, busy };
    State m_state = State::idle;
    std::vector<uint8_t> m_unconfirmed;
    Time m_deadline{};
    int m_retransmissions = 0;
    uint8_t m_sendToggle = MODULE_TOGGLE;  // of the last message; the first message will have the other value
    uint8_t m_expectedToggle = 0;
};
