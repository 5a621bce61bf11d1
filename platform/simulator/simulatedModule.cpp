/*
 * Plays the module's end of the line protocol. receive() checks a frame, answers a keep-alive, or
 * joins segments into a message, which is acknowledged and, if its toggle bit shows that it is
 * new, executed: it changes the face or queues an answer. In the other direction, key presses and
 * answers wait as messages until nextFrame() splits the first one into frames, and it is repeated
 * until the phone acknowledges it. A module without an address does nothing but request one. There
 * is no lock in here, so the caller must keep calls from overlapping.
 */
#include "platform/simulator/simulatedModule.h"

#include <algorithm>
#include <numeric>

#include "platform/tables/rowFor.h"

using namespace std::chrono_literals;

namespace {

using Octets = SimulatedModule::Octets;

constexpr uint8_t START = 0xA5, REGISTRATION = 0x80, KEEP_ALIVE = 0x40, LAST_SEGMENT = 0x80, TOGGLE = 0x80;
constexpr uint8_t ACK = 0x7C, NAK = 0x7D, BUSY_POLL = 0x7F;
constexpr auto TIMEOUT = 1s;

// What differs between the kinds. labelHead and iconHead are the octets that must precede the
// pixels in a command with a picture.
struct ModuleSpec {
    uint8_t id;
    uint8_t longestFrame;
    uint8_t highestSegment;
    const char* name;
    int maximum, saving, typical;  // power consumption, in units of 10 mW
    int labelWidth, labelHeight, iconHeight;
    std::vector<uint8_t> labelHead, iconHead;
};
// The rows are in the order of SimulatedModule::Kind, with which rowFor() is asked for one.
const ModuleSpec MODULE_SPECS[] = {
    {1, 132, 3, "RVK24", 90, 35, 60, 128, 20, 16, {1, 28, 20, 155}, {16, 16}},
    {10, 64, 7, "RVK12", 62, 10, 31, 120, 14, 14, {0, 0, 14, 119}, {0, 0, 13, 15}},
    {13, 132, 3, "LRV24", 135, 19, 69, 128, 20, 16, {1, 28, 20, 155}, {16, 16}},
};

// The sum wraps at 256, as it is kept in one octet. The octets of a standard module's registration
// request add up to 562, so its checksum is 562 - 512 = 50.
uint8_t sumOf(OctetView octets) {
    return std::accumulate(octets.begin(), octets.end(), uint8_t{0});
}

bool beginsWith(OctetView octets, const Octets& head) {
    return octets.size() >= head.size() && std::equal(head.begin(), head.end(), octets.begin());
}

SimulatedModule::Picture pictureOf(int width, int height, OctetView rows) {
    return {width, height, {rows.begin(), rows.end()}};
}

}  // namespace

void SimulatedModule::press(int key) {
    if (m_face.isOn)
        queueMessage(2, 32, {static_cast<uint8_t>(key)});
}

void SimulatedModule::restart() {
    // All else is lost, including the address, the queued messages and the acknowledgement of the
    // command that caused the restart. The new due time is in the past, so the next nextFrame()
    // requests registration.
    const int invalidMessages = m_invalidMessages;
    *this = SimulatedModule(m_kind, m_need);
    m_invalidMessages = invalidMessages;
}

// --- Frames ---

std::optional<Octets> SimulatedModule::nextFrame(Time now) {
    // Frames that are ready go out regardless of the time. Only new requests and messages have to
    // be due.
    if (m_frames.empty() && now < m_nextDue)
        return std::nullopt;
    if (m_frames.empty() && !isRegistered()) {
        const ModuleSpec& spec = rowFor(MODULE_SPECS, m_kind);
        // The 5 counts the octets after it: the segment octet, three from the row and the
        // checksum. The request is repeated every second until an address arrives.
        Octets request{START, REGISTRATION, 5, LAST_SEGMENT, spec.id, spec.longestFrame, spec.highestSegment};
        request.push_back(sumOf(request));
        m_nextDue = now + TIMEOUT;
        return request;
    }
    if (m_frames.empty() && !m_messages.empty()) {
        // Works on a copy, as the message may have to be sent again. A repetition has the same
        // toggle, since only an ACK changes m_sendToggle.
        Octets message = m_messages.front();
        message[0] |= m_sendToggle;
        message.push_back(sumOf(message));
        sendSegments(message);
        m_awaitsAck = true;
        m_nextDue = now + TIMEOUT;  // retransmits at that time if there is no acknowledgement
    }
    if (m_frames.empty()) {
        // Nothing to do until receive() or queueMessage() sets an earlier time.
        m_nextDue = Time::max();
        return std::nullopt;
    }
    Octets frame = std::move(m_frames.front());
    m_frames.pop_front();
    return frame;
}

void SimulatedModule::sendSegments(const Octets& message) {
    // Four octets of each frame are its start, address, count and segment number. If the longest
    // frame has 64 octets, 60 remain: a message of 70 would become segment 0 with 60 octets and
    // segment 0x81, number 1 and last, with 10.
    const size_t room = rowFor(MODULE_SPECS, m_kind).longestFrame - 4;
    for (size_t at = 0, number = 0; at < message.size(); at += room, ++number) {
        const size_t count = std::min(room, message.size() - at);
        const bool isLast = at + count == message.size();
        Octets frame{START, m_address, static_cast<uint8_t>(count + 1),
                     static_cast<uint8_t>(number | (isLast ? LAST_SEGMENT : 0))};
        frame.insert(frame.end(), message.begin() + at, message.begin() + at + count);
        m_frames.push_back(frame);
    }
}

void SimulatedModule::receive(OctetView frame, Time now) {
    // With at least four octets, the segment octet read below exists.
    if (frame.size() < 4 || frame[0] != START || frame.size() != frame[2] + 3u)
        return;
    if (frame[1] & REGISTRATION)
        return handleRegistration(frame);
    // Address 0 means all registered modules.
    const uint8_t address = frame[1] & 0x0F;
    if (!isRegistered() || (address != 0 && address != m_address))
        return;
    if (frame[1] & KEEP_ALIVE)
        m_frames.push_back({START, static_cast<uint8_t>(KEEP_ALIVE | m_address), 1, LAST_SEGMENT});
    else
        handleSegment(frame[3], frame.subspan(4));
    // While a message awaits its acknowledgement, the due time is that of its repetition and must
    // stay.
    if (!m_awaitsAck && !m_messages.empty())
        m_nextDue = std::min(m_nextDue, now);
}

void SimulatedModule::handleRegistration(OctetView frame) {
    // Only an unregistered module takes an address, so a later response cannot change it. Address
    // 0 would leave the module unregistered.
    if (!isRegistered() && sumOf(frame.first(frame.size() - 1)) == frame.back() &&
        beginsWith(frame.subspan(4), {0x80, 0xFF, 0x7F}))
        m_address = frame[1] & 0x0F;
}

void SimulatedModule::handleSegment(uint8_t segment, OctetView payload) {
    // Segment 0 starts a new message and discards an unfinished one.
    if ((segment & ~LAST_SEGMENT) == 0)
        m_received.clear();
    m_received.insert(m_received.end(), payload.begin(), payload.end());
    if (!(segment & LAST_SEGMENT))
        return;
    // The views passed on from here point into this local vector. They stay valid even if the
    // message makes restart() replace m_received.
    const Octets message = std::move(m_received);
    m_received.clear();
    // Two octets can only be an acknowledgement, since a message has at least four: type, command,
    // length and checksum.
    if (message.size() == 2)
        handleAck(message);
    else
        handleMessage(message);
}

// --- Messages. Each has a toggle bit that changes with every new message, so that retransmissions are recognised ---

void SimulatedModule::handleAck(OctetView ack) {
    const uint8_t code = ack[0] & ~TOGGLE, toggle = ack[0] & TOGGLE;
    // The second octet must be the complement of the first, such as 0x83 after 0x7C.
    if (ack[1] != 255 - ack[0])
        return;
    if (code == BUSY_POLL) {
        // The poll sets which toggle counts as new: after one with 0x80, the next message must
        // have 0. The reply repeats the poll's toggle, here as 0xFC 0x03, and goes ahead of all
        // waiting frames.
        m_receiveToggle = toggle ^ TOGGLE;
        return m_frames.push_front({START, m_address, 3, LAST_SEGMENT, static_cast<uint8_t>(ACK | toggle),
                                    static_cast<uint8_t>(255 - (ACK | toggle))});
    }
    if (!m_awaitsAck || toggle != m_sendToggle)
        return;
    m_awaitsAck = false;
    // Due at once: after an ACK the next message, after a NAK the same one again with its old
    // toggle.
    m_nextDue = {};
    if (code != ACK)
        return;
    m_sendToggle ^= TOGGLE;
    m_messages.pop_front();
}

void SimulatedModule::handleMessage(OctetView message) {
    if (message.size() < 4)
        return;
    const uint8_t toggle = message[0] & TOGGLE;
    // The top bit of the command announces a length of two octets, high octet first. A label of
    // 128 by 20 pixels needs it: its payload has 5 + 320 = 325 octets, sent as 0x01 0x45.
    const bool isLong = message[1] & 0x80;
    const size_t head = isLong ? 4 : 3, length = isLong ? message[2] << 8 | message[3] : message[2];
    const bool isComplete =
        message.size() == head + length + 1 && sumOf(message.first(message.size() - 1)) == message.back();
    const uint8_t ack = (isComplete ? ACK : NAK) | toggle;
    m_frames.push_back({START, m_address, 3, LAST_SEGMENT, ack, static_cast<uint8_t>(255 - ack)});
    // A repeated message, whose first acknowledgement may have been lost, is acknowledged again
    // but not executed twice.
    if (!isComplete || toggle != m_receiveToggle)
        return;
    m_receiveToggle ^= TOGGLE;
    execute({static_cast<uint8_t>(message[0] & ~TOGGLE), message[1], message.subspan(head, length)});
}

// The length is one octet here, so a payload may have at most 255 octets.
void SimulatedModule::queueMessage(uint8_t type, uint8_t command, const Octets& payload) {
    Octets message{type, command, static_cast<uint8_t>(payload.size())};
    message.insert(message.end(), payload.begin(), payload.end());
    m_messages.push_back(message);
    if (!m_awaitsAck)
        m_nextDue = {};
}

// --- Commands ---

void SimulatedModule::execute(const Message& message) {
    // The message has been acknowledged by now, so an invalid one shows only in this count.
    const bool isValid = (message.type == 1 && executeSetUp(message)) || (message.type == 2 && executeDisplay(message));
    if (!isValid)
        ++m_invalidMessages;
}

bool SimulatedModule::executeSetUp(const Message& message) {
    if (message.payload.size() != 1)
        return false;
    const uint8_t value = message.payload[0];
    switch (message.command) {
        case 1:
            // 0 restarts the module, and other values just turn off all lamps.
            if (value == 0)
                restart();
            else
                for (Key& key : m_face.keys)
                    key.lamps[0] = key.lamps[1] = 0;
            return true;
        case 2:
            identify(value);
            // An unknown question is counted as invalid, yet gets an answer that merely repeats
            // its number.
            return value == 2 || value == 4 || value == 5;
        case 5:
            m_face.isOn = value == 1;
            return true;
        case 8:
            m_face.isTested = value == 1;
            return true;
    }
    return false;
}

void SimulatedModule::identify(uint8_t what) {
    const ModuleSpec& spec = rowFor(MODULE_SPECS, m_kind);
    Octets answer{what};
    if (what == 2) {
        answer.insert(answer.end(), {1, 7});
    } else if (what == 5) {
        const std::string name = spec.name;
        answer.push_back(name.size());
        answer.insert(answer.end(), name.begin(), name.end());
    } else if (what == 4) {
        const int needs[] = {m_need ? m_need : spec.maximum, spec.saving, spec.typical};
        answer.insert(answer.end(), {0, 3});
        // Each value is sent as its slot number and four decimal digits: 90 in slot 1 becomes 1,
        // '0', '0', '9', '0'.
        for (int slot = 1; slot <= 3; ++slot) {
            answer.push_back(slot);
            for (const int divisor : {1000, 100, 10, 1})
                answer.push_back('0' + needs[slot - 1] / divisor % 10);
        }
    }
    queueMessage(1, 3, answer);
}

// Returns whether the message has the expected form. Several commands are only checked and leave
// the face as it is.
bool SimulatedModule::executeDisplay(const Message& message) {
    const ModuleSpec& spec = rowFor(MODULE_SPECS, m_kind);
    const OctetView payload = message.payload;
    // Null if the first octet is not a key from 1 to 24. Only commands that concern a single key
    // look at it.
    Key* const key = !payload.empty() && payload[0] >= 1 && payload[0] <= KEYS ? &m_face.keys[payload[0] - 1] : nullptr;
    switch (message.command) {
        case 2:
            return payload.size() == 1 && payload[0] == 3;
        case 4:
            if (!key || payload.size() != 2)
                return false;
            key->flashes = payload[1] == 1;
            return true;
        case 5:
            // The icon's number, the head and two octets for each row: 1 + 2 + 32 = 35 for a
            // standard module, 1 + 4 + 28 = 33 for rvk12.
            if (payload.empty() || !beginsWith(payload.subspan(1), spec.iconHead) ||
                payload.size() != 1 + spec.iconHead.size() + 2 * spec.iconHeight)
                return false;
            m_face.icons[payload[0]] = pictureOf(16, spec.iconHeight, payload.subspan(1 + spec.iconHead.size()));
            return true;
        case 6:
            // The icon must have been stored by command 5 before a key can show it.
            if (!key || payload.size() != 5 || payload[2] != 3 || payload[3] != 9 || !m_face.icons.contains(payload[1]))
                return false;
            key->icon = payload[1];
            return true;
        case 7:
            m_face.contrast = payload.empty() ? 0 : payload[0];
            return payload.size() == 3 && payload[0] == payload[1] && payload[0] >= 1 && payload[0] <= 15;
        case 10:
            m_face.light = payload.empty() ? 0 : payload[0];
            return payload.size() == 1 && payload[0] <= 4;
        case 11:
            return payload.size() == 1 && payload[0] == 2;
        case 17:
            return payload.size() == 1 && payload[0] == 0;
        case 12:
            return payload.size() == 1 && payload[0] == 3;
        case 13:
            return payload.size() == 48;
        case 14:
            return payload.size() == 2 && payload[0] == (m_kind == rvk12 ? 2 : 1) && payload[1] == 1;
        case 16:
        case 18:
            if (payload.empty() || payload.size() > KEYS || (message.command == 18 && m_kind == standard))
                return false;
            for (const uint8_t state : payload) {
                if ((state & 31) < 1 || (state & 31) > KEYS)
                    return false;
                // The low five bits are the key and the upper three the lamp's state: 0xE3 turns
                // on the lamp of key 3. Command 16 means the second lamp where there are two,
                // otherwise the only one; command 18 means the first of two.
                m_face.keys[(state & 31) - 1].lamps[m_kind != standard && message.command == 16] = state >> 5;
            }
            return true;
        case 0x81:
            if (!key || !beginsWith(payload.subspan(1), spec.labelHead) ||
                payload.size() != 5u + spec.labelWidth / 8 * spec.labelHeight)
                return false;
            key->label = pictureOf(spec.labelWidth, spec.labelHeight, payload.subspan(5));
            return true;
    }
    return false;
}
