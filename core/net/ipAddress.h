// An IP address that the phone can use in its current mode (ipMode.h).
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/net/ipMode.h"
#include "core/net/ipv6Address.h"

// The mode at construction decides what an object can store: an IPv4 address, an IPv6 address, or either. The text of
// an IPv4 address is a.b.c.d in IP_MODE_IPV4, and otherwise its IPv4-mapped form ::ffff:a.b.c.d.
class CDSIPAddress {
public:
    CDSIPAddress();

    // These return false, and change nothing, if the mode does not permit the address or the text is not an address.
    bool setIP4Address(uint32_t address);          // in host byte order
    bool setIP6Address(const IPv6Bytes& address);  // fails only in IP_MODE_IPV4, but there also for a mapped address
    bool setIPAddress(std::string_view text);
    void Clear();

    uint32_t GetIPv4() const;                                // in host byte order; 0 if this is not an IPv4 address
    IPv6Bytes getIP6Address() const;                         // IPv4 addresses are mapped
    const IPv6Bytes& GetBytes() const { return m_address; }  // same as getIP6Address()
    const std::string& GetString() const;                    // empty if no address was set
    const char* c_str() const { return m_text.c_str(); }
    uint16_t GetMode() const { return m_mode; }  // the IpMode at construction
    bool IsEmpty() const;                        // also true for 0.0.0.0 and ::
    void Print() const;

    bool operator==(const CDSIPAddress& other) const { return m_mode == other.m_mode && m_address == other.m_address; }

private:
    uint16_t m_mode;
    IPv6Bytes m_address{};  // IPv4 addresses are mapped
    std::string m_text;
};
