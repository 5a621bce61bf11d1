// The address that keys a crypto context. IPv4 addresses are held in their mapped form, so that a stream is found
// whichever way its address was given and whatever IP mode the phone is in.
#pragma once

#include <array>
#include <cstdint>
#include <string>

class StreamAddress {
public:
    StreamAddress() = default;  // no address; 0.0.0.0 and :: are the same
    static StreamAddress fromIpv4(uint32_t hostOrder);
    static StreamAddress fromIpv6(const std::array<uint8_t, 16>& bytes);

    std::string text() const;
    bool operator==(const StreamAddress&) const = default;

private:
    std::array<uint8_t, 16> m_bytes{};
};
