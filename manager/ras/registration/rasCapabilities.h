// The features that the call server has announced in its last answer to a discovery. They stay after the user has
// logged off. Any task may ask at any time.
#pragma once

#include <atomic>
#include <cstdint>

// The numbers are those of the server's list of features.
enum class ServerFeature : uint32_t {
    NO_BUTTON_UP = 1,               // the phone need not report when a dial key is released
    ENBLOC_DIALLING = 3,            // takes a whole number in one message
    SMART_ENBLOC = 4,               // completes such a number by its own dial plan, also one like +4930123
    DIAL_PLAN_EXPANSION = 5,        // not used by the phone
    NATIVE_SUPPORT = 6,             // sends the states of calls, not only lamps
    SWITCH_CAPABILITY_MESSAGE = 7,  // takes the user's labels in UTF-8; the name is the server's
    EDIT_DIALLING = 12,             // the user may type a number before dialling it
    NATIVE_BUTTON_LAYOUT = 13,      // names the buttons in use, and their order
    REMOTE_APPLICATION = 14,        // draws screens of its own on the phone, and keeps the call log
    REMOTE_CONTACTS = 15,           // has contacts of its own
    DUAL_STACK = 17,                // speaks IPv4 and IPv6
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
