// An IP address that the phone can use in its present mode (ipMode.h).
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/net/ipMode.h"
#include "core/net/ipv6Address.h"

// The mode at the time when an object is made decides what it can hold: an IPv4 address, an IPv6 address, or either. In
// IP_MODE_IPV4 the text of an IPv4 address is a.b.c.d, and otherwise ::ffff:a.b.c.d (its "mapped" form).
class CDSIPAddress {
public:
    CDSIPAddress();

    // False: the mode does not permit this address, or the text is not an address. Nothing changes then.
    bool setIP4Address(uint32_t address);          // the most significant byte is the first number of the address
    bool setIP6Address(const IPv6Bytes& address);  // false only in the mode IPv4, there even for a mapped address
    bool setIPAddress(std::string_view text);
    void Clear();

    uint32_t GetIPv4() const;                                // 0: this is not an IPv4 address
    IPv6Bytes getIP6Address() const;                         // an IPv4 address in its mapped form
    const IPv6Bytes& GetBytes() const { return m_address; }  // the same bytes as getIP6Address()
    const std::string& GetString() const;                    // the address as a text; empty: none was set
    const char* c_str() const { return m_text.c_str(); }
    uint16_t GetMode() const { return m_mode; }  // the IpMode when this object was made
    bool IsEmpty() const;                        // also true for 0.0.0.0 and ::
    void Print() const;

    bool operator==(const CDSIPAddress& other) const { return m_mode == other.m_mode && m_address == other.m_address; }

private:
    uint16_t m_mode;
    IPv6Bytes m_address{};  // an IPv4 address always has its mapped form here
    std::string m_text;
};
