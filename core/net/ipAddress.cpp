#include "core/net/ipAddress.h"

#include <arpa/inet.h>

#include "platform/console/console.h"

CDSIPAddress::CDSIPAddress() : m_mode(stackConfiguredTo) {}

bool CDSIPAddress::setIP4Address(uint32_t address) {
    if (m_mode == IP_MODE_IPV6)
        return false;
    m_address = ipv4_to_mapped_ipv6(address);
    m_text = m_mode == IP_MODE_IPV4 ? ipv4Text(address) : ipv6Text(m_address);
    return true;
}

bool CDSIPAddress::setIP6Address(const IPv6Bytes& address) {
    if (m_mode == IP_MODE_IPV4)
        return false;
    m_address = address;
    m_text = ipv6Text(address);
    return true;
}

bool CDSIPAddress::setIPAddress(std::string_view text) {
    if (const auto address = parseIPv4(text))
        return setIP4Address(*address);
    const auto address = parseIPv6(text);
    return address && setIP6Address(*address);
}

void CDSIPAddress::Clear() {
    m_address = {};
    m_text.clear();
}

uint32_t CDSIPAddress::GetIPv4() const {
    return isv4Mappedv6Address(m_address) ? ntohl(mapped_ipv6_to_ipv4(m_address)) : 0;
}

IPv6Bytes CDSIPAddress::getIP6Address() const {
    return m_address;
}

const std::string& CDSIPAddress::GetString() const {
    return m_text;
}

bool CDSIPAddress::IsEmpty() const {
    return is_ipv6_unspecified(m_address);
}

void CDSIPAddress::Print() const {
    printLine("%s", m_text.c_str());
}
