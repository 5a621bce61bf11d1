// Plays a button module beside a phone on a PC: 24 keys, each with a label, an icon and one or two lamps.
//
// It shares no code with the phone's side of the line (manager/module/). So a mistake in one of them shows.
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
    static constexpr int LABEL_KEY = 69;  // the key by which the user begins to change labels
    using Time = std::chrono::steady_clock::time_point;
    using Octets = std::vector<uint8_t>;

    // `need` is the most power that the module says it needs, in units of 10 mW. 0: the figure for its kind.
    explicit SimulatedModule(Kind kind, int need = 0) : m_kind(kind), m_need(need) { m_face.kind = kind; }

    void press(int key);  // 1 to 24, or LABEL_KEY; there is no release. While the module is off, nothing happens
    void restart();       // as after a loss of power: the module forgets everything, and asks to be registered again

    // --- The line ---
    // Give each frame from the phone to all modules that it knows, and to the first unknown one.
    void hear(OctetView frame, Time now);
    // The frame that the module wants to send now. Call it only when the phone knows all modules before this one in the
    // chain.
    std::optional<Octets> speak(Time now);
    bool isKnown() const { return m_address != 0; }                         // the phone has registered the module
    Time nextDue() const { return m_frames.empty() ? m_nextDue : Time(); }  // when to call speak() at the latest

    // --- What it shows ---
    struct Picture {  // one bit for each pixel, 0 is light; a row has whole octets
        int width = 0;
        int height = 0;
        Octets rows;
        bool operator==(const Picture&) const = default;
    };
    struct Key {
        Picture label;
        int icon = 0;          // a key of Face::icons; 0: none
        bool flashes = false;  // the icon
        // The status lamp, and the select lamp if there is one. 0: off, 7: on, others: it flashes.
        int lamps[2] = {};
        bool operator==(const Key&) const = default;
    };
    struct Face {
        Kind kind = standard;
        bool isOn = false;
        bool isTested = false;  // the display shows the test picture, which is all dark
        int light = 0;          // 0 (dark) to 4
        int contrast = 0;       // 1 to 15; 0: the phone has not set it yet
        std::array<Key, KEYS> keys;
        std::map<int, Picture> icons;  // by the numbers that the phone has given them
        bool operator==(const Face&) const = default;
    };
    const Face& face() const { return m_face; }
    int misunderstandings() const { return m_misunderstandings; }  // how many messages of the phone made no sense

private:
    struct Message {
        uint8_t type = 0;
        uint8_t command = 0;
        OctetView payload;
    };
    void handleAnswer(OctetView frame);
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
    int m_misunderstandings = 0;

    uint8_t m_address = 0;  // the interface number that the phone has given it; 0: none yet
    Time m_nextDue{};
    std::deque<Octets> m_frames;  // to be sent now
    // To be sent later, without toggle and checksum. The first message stays until the phone confirms it.
    std::deque<Octets> m_messages;
    bool m_underWay = false;  // the first message has been sent, and is not confirmed yet
    uint8_t m_sendToggle = 0;
    uint8_t m_hearToggle = 0;
    Octets m_heard;  // the segments of a message that have come so far
};
