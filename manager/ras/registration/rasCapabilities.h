// What the call server has said that it can do. Any task may ask at any time.
#pragma once

#include <atomic>
#include <cstdint>

// The numbers are those of the server's feature list.
enum class ServerFeature : uint32_t {
    NO_BUTTON_UP = 1,
    ENBLOC_DIALLING = 3,
    SMART_ENBLOC = 4,
    DIAL_PLAN_EXPANSION = 5,
    NATIVE_SUPPORT = 6,
    SWITCH_CAPABILITY_MESSAGE = 7,
    EDIT_DIALLING = 12,
    NATIVE_BUTTON_LAYOUT = 13,
    REMOTE_APPLICATION = 14,
    REMOTE_CONTACTS = 15,
    DUAL_STACK = 17,
};

class RASCapabilities {
public:
    static constexpr uint32_t LAST_FEATURE = static_cast<uint32_t>(ServerFeature::DUAL_STACK);

    static RASCapabilities& instance() {
        static RASCapabilities capabilities;
        return capabilities;
    }

    bool has(ServerFeature feature) const { return m_features >> static_cast<uint32_t>(feature) & 1; }
    void set(uint32_t bitForEachFeature) { m_features = bitForEachFeature; }

private:
    std::atomic<uint32_t> m_features{0};
};
