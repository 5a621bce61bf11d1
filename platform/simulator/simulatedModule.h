// Simulates a button module for a phone on a PC: 24 keys, each with a label, an icon and one or two lamps.
//
// Shares no code with the phone's side of the protocol (manager/module/), so that a mistake in either becomes visible.
#pragma once

#include <array>
#include <chrono>
#include <cstdint>
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "platform/octets/octetReader.h"

class SimulatedModule {
public:
    // standard has one lamp for each key, and the others have two. rvk12 has a smaller display, and lrv24 needs more
    // power.
    enum Kind { standard, rvk12, lrv24 };
    static constexpr int KEYS = 24;
    static constexpr int LABEL_KEY = 69;  // the key that starts editing the labels
    using Time = std::chrono::steady_clock::time_point;
    using Octets = std::vector<uint8_t>;

    // `need` is the maximum power consumption that the module reports, in units of 10 mW. 0: the default for its kind.
    explicit SimulatedModule(Kind kind, int need = 0) : m_kind(kind), m_need(need) { m_face.kind = kind; }

    void press(int key);  // 1 to 24, or LABEL_KEY; there is no release event. Ignored while the module is off
    void restart();       // as after a power failure: clears its state, and requests registration again

    // --- The line ---
    // Pass each frame from the phone to all registered modules, and to the first one that is not registered.
    void receive(OctetView frame, Time now);
    // Returns the next frame to send, or std::nullopt if there is none. Call only when the phone has registered all
    // previous modules in the chain.
    std::optional<Octets> nextFrame(Time now);
    bool isRegistered() const { return m_address != 0; }                    // the phone has registered the module
    Time nextDue() const { return m_frames.empty() ? m_nextDue : Time(); }  // when to call nextFrame() at the latest

    // --- What it shows ---
    struct Picture {  // one bit per pixel, 0 is light; each row is padded to whole octets
        int width = 0;
        int height = 0;
        Octets rows;
        bool operator==(const Picture&) const = default;
    };
    struct Key {
        Picture label;
        int icon = 0;          // a key of Face::icons; 0 if there is none
        bool flashes = false;  // the icon flashes
        // The status lamp, and the select lamp if there is one. 0: off, 7: on, others: it flashes.
        int lamps[2] = {};
        bool operator==(const Key&) const = default;
    };
    struct Face {
        Kind kind = standard;
        bool isOn = false;
        bool isTested = false;  // the display shows the test picture, which is all dark
        int light = 0;          // the backlight: 0 (off) to 4
        int contrast = 0;       // 1 to 15; 0: the phone has not set it yet
        std::array<Key, KEYS> keys;
        std::map<int, Picture> icons;  // by the numbers that the phone has given them
        bool operator==(const Face&) const = default;
    };
    const Face& face() const { return m_face; }
    int invalidMessages() const { return m_invalidMessages; }  // how many messages from the phone were invalid

private:
    struct Message {
        uint8_t type = 0;
        uint8_t command = 0;
        OctetView payload;
    };
    void handleRegistration(OctetView frame);
    void handleSegment(uint8_t segment, OctetView payload);
    void handleMessage(OctetView message);
    void handleAck(OctetView ack);
    void execute(const Message& message);
    bool executeSetUp(const Message& message);
    bool executeDisplay(const Message& message);
    void queueMessage(uint8_t type, uint8_t command, const Octets& payload);
    void identify(uint8_t what);
    void sendSegments(const Octets& message);

    Kind m_kind;
    int m_need;
    Face m_face;
    int m_invalidMessages = 0;

    uint8_t m_address = 0;  // assigned by the phone; 0 until then
    Time m_nextDue{};
    std::deque<Octets> m_frames;  // to be sent now
    // To be sent later, without toggle and checksum. The first message stays until the phone acknowledges it.
    std::deque<Octets> m_messages;
    bool m_awaitsAck = false;  // the first message has been sent, but not acknowledged
    uint8_t m_sendToggle = 0;
    uint8_t m_receiveToggle = 0;
    Octets m_received;  // the segments of the current message
};
