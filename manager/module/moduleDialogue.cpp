#include "manager/module/moduleDialogue.h"

#include <utility>

using namespace std::chrono_literals;

namespace {
constexpr auto TIMEOUT = 1s;
constexpr int MAX_RETRANSMISSIONS = 3;
}  // namespace

std::vector<uint8_t> ModuleDialogue::send(const ModuleMessage& message, Time now) {
    m_state = State::waiting;
    m_deadline = now + TIMEOUT;
    m_sendToggle ^= MODULE_TOGGLE;
    m_unconfirmed = encodeModuleMessage(message, m_sendToggle);
    return m_unconfirmed;
}

// The module has not seen the toggle, so the next message uses it again.
void ModuleDialogue::cancelSend() {
    m_state = State::idle;
    m_sendToggle ^= MODULE_TOGGLE;
}

ModuleDialogue::Result ModuleDialogue::handle(OctetView octets, Time now) {
    if (const auto ack = readModuleAck(octets))
        return handleAck(*ack, now);
    if (octets.size() <= 3)
        return {};
    const uint8_t toggle = octets[0] & MODULE_TOGGLE;
    auto message = readModuleMessage(octets);
    if (!message)
        return {.reply = encodeModuleAck({ModuleAck::nak, toggle})};
    // The module's next new message will have the other toggle. A malformed message changes nothing here, since the
    // module retransmits it with the same toggle.
    const bool isNew = toggle == m_expectedToggle;
    m_expectedToggle = toggle ^ MODULE_TOGGLE;
    return {.received = isNew ? std::move(message) : std::nullopt, .reply = encodeModuleAck({ModuleAck::ack, toggle})};
}

ModuleDialogue::Result ModuleDialogue::handleAck(ModuleAck ack, Time now) {
    if (m_state == State::idle)
        return {};
    switch (ack.code) {
        case ModuleAck::ack:
            m_retransmissions = 0;
            return {.outcome =
                        std::exchange(m_state, State::idle) == State::waiting ? Result::confirmed : Result::none};
        case ModuleAck::nak:
            return m_state == State::waiting ? repeat(now) : Result{};
        case ModuleAck::busy:
            m_deadline = now + TIMEOUT;
            return {.outcome = std::exchange(m_state, State::busy) == State::waiting ? Result::refused : Result::none};
        default:
            return {};
    }
}

ModuleDialogue::Result ModuleDialogue::checkTime(Time now) {
    return m_state == State::idle || now < m_deadline ? Result{} : repeat(now);
}

// Retransmits an unconfirmed message. A message that the module has dropped is not retransmitted: instead, the module
// is polled until it is ready.
ModuleDialogue::Result ModuleDialogue::repeat(Time now) {
    if (++m_retransmissions > MAX_RETRANSMISSIONS)
        return {.outcome = Result::lost};
    m_deadline = now + TIMEOUT;
    if (m_state == State::waiting)
        return {.reply = m_unconfirmed};
    m_sendToggle ^= MODULE_TOGGLE;
    return {.reply = encodeModuleAck({ModuleAck::busyPoll, m_sendToggle})};
}

std::optional<ModuleDialogue::Time> ModuleDialogue::nextCheck() const {
    return m_state == State::idle ? std::nullopt : std::optional(m_deadline);
}
