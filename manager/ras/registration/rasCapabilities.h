// The features that the call server has announced in its last answer to a discovery. They stay set after the user has
// logged off. Thread-safe.
#pragma once

#include <atomic>
#include <cstdint>

// Numbered as in the server's list of features.
enum class ServerFeature : uint32_t {
    NO_BUTTON_UP = 1,               // the phone need not report when a dial key is released
    ENBLOC_DIALLING = 3,            // accepts a complete number in one message
    SMART_ENBLOC = 4,               // applies its own dial plan to such a number, also to one like +4930123
    DIAL_PLAN_EXPANSION = 5,        // not used by the phone
    NATIVE_SUPPORT = 6,             // sends the states of calls, not only lamps
    SWITCH_CAPABILITY_MESSAGE = 7,  // accepts the user's labels in UTF-8; the name is the server's
    EDIT_DIALLING = 12,             // the user may edit a number before dialling it
    NATIVE_BUTTON_LAYOUT = 13,      // sends which buttons are in use, and their order
    REMOTE_APPLICATION = 14,        // draws its own screens on the phone, and keeps the call log
    REMOTE_CONTACTS = 15,           // stores contacts
    DUAL_STACK = 17,                // supports IPv4 and IPv6
};

class RASCapabilities {
public:
    static constexpr uint32_t LAST_FEATURE = static_cast<uint32_t>(ServerFeature::DUAL_STACK);

    static RASCapabilities& instance() {
        static RASCapabilities capabilities;
        return capabilities;
    }

    bool has(ServerFeature feature) const { return m_features >> static_cast<uint32_t>(feature) & 1; }
    void set(uint32_t features) { m_features = features; }  // bit N is the feature with the number N

private:
    std::atomic<uint32_t> m_features{0};
};
