// One button module as it stands beside a phone on a desk: 24 keys, each with a label, an icon and two lamps. It speaks
// the modules' own side of the line, and shares no code with the phone's side: a mistake there would hide itself.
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

class DeskModule {
public:
    enum Kind { standard, rvk12, lrv24 };
    static constexpr int KEYS = 24;
    static constexpr int LABEL_KEY = 69;  // begins to change labels
    using Time = std::chrono::steady_clock::time_point;
    using Octets = std::vector<uint8_t>;

    // Its need of power in units of 10 mW; 0: what such a module usually needs.
    explicit DeskModule(Kind kind, int need = 0) : m_kind(kind), m_need(need) { m_face.kind = kind; }

    void press(int key);  // 1 to 24, or LABEL_KEY
    void restart();

    // --- The line ---
    void hear(OctetView frame, Time now);
    // While no module before it in the chain is still looking for the phone: the frame that it wants to send now.
    std::optional<Octets> speak(Time now);
    bool isKnown() const { return m_address != 0; }                           // by the phone
    Time nextWish() const { return m_frames.empty() ? m_nextWish : Time(); }  // to speak, if it hears nothing before

    // --- What it shows ---
    struct Picture {  // a bit a pixel, 0 is light
        int width = 0;
        int height = 0;
        Octets rows;
        bool operator==(const Picture&) const = default;
    };
    struct Key {
        Picture label;
        int icon = 0;
        bool flashes = false;  // the icon
        int lamps[2] = {};     // LED codes: the status lamp, and the select lamp that some kinds have
        bool operator==(const Key&) const = default;
    };
    struct Face {
        Kind kind = standard;
        bool isOn = false;
        bool isTested = false;  // all of the display is dark
        int light = 0;          // 0 dark to 4
        int contrast = 0;
        std::array<Key, KEYS> keys;
        std::map<int, Picture> icons;
        bool operator==(const Face&) const = default;
    };
    const Face& face() const { return m_face; }
    int misunderstandings() const { return m_misunderstandings; }  // messages that make no sense to it

private:
    struct Message {
        uint8_t type = 0;
        uint8_t command = 0;
        OctetView payload;
    };
    void hearAnswer(OctetView frame);
    void hearSegment(uint8_t segment, OctetView payload);
    void hearMessage(OctetView message);
    void hearReceipt(OctetView receipt);
    void obey(const Message& message);
    bool obeySetUp(const Message& message);
    bool obeyDisplay(const Message& message);
    void tell(uint8_t type, uint8_t command, const Octets& payload);
    void identify(uint8_t what);
    void sendSegments(const Octets& message);

    Kind m_kind;
    int m_need;
    Face m_face;
    int m_misunderstandings = 0;

    uint8_t m_address = 0;  // that the phone gave it; 0: none
    Time m_nextWish{};
    std::deque<Octets> m_frames;    // to send at once
    std::deque<Octets> m_messages;  // without toggle and checksum; the first one until the phone has taken it
    bool m_underWay = false;
    uint8_t m_sendToggle = 0;
    uint8_t m_hearToggle = 0;
    Octets m_heard;  // segments of one message
};
