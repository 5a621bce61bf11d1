// An IP address of the kind that the phone speaks.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/net/ipMode.h"
#include "core/net/ipv6Address.h"

// With IPv4 only it holds an IPv4 address, otherwise an IPv6 one; with both, an IPv4 address is held as ::ffff:a.b.c.d.
// An address that the mode has no place for changes nothing.
class CDSIPAddress {
public:
    CDSIPAddress();

    bool setIP4Address(uint32_t address);  // the first octet in the most significant byte
    bool setIP6Address(const IPv6Bytes& address);
    bool setIPAddress(std::string_view text);
    void Clear();

    uint32_t GetIPv4() const;         // 0 unless it holds an IPv4 address
    IPv6Bytes getIP6Address() const;  // the mapped form of an IPv4 address
    const IPv6Bytes& GetBytes() const { return m_address; }
    const std::string& GetString() const;  // empty until an address was set
    const char* c_str() const { return m_text.c_str(); }
    uint16_t GetMode() const { return m_mode; }
    bool IsEmpty() const;
    void Print() const;

    bool operator==(const CDSIPAddress& other) const { return m_mode == other.m_mode && m_address == other.m_address; }

private:
    uint16_t m_mode;
    IPv6Bytes m_address{};  // an IPv4 address in its mapped form, in every mode
    std::string m_text;
};
