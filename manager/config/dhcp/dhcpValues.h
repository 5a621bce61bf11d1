// Reads single values that a DHCP client program reports. They come from any device that answers DHCP on the network,
// so nothing in them can be trusted.
#pragma once

#include <chrono>
#include <map>
#include <span>
#include <string>
#include <string_view>

using DhcpValues = std::map<std::string, std::string>;  // by the names that the client program gives them

std::string valueOf(const DhcpValues& values, const std::string& name);             // empty: there is none
std::chrono::seconds secondsOf(const DhcpValues& values, const std::string& name);  // 0: there is none, or no number

// True for a host name or an address without a port, and for an empty text. Such texts reach files and other programs:
// they have at most 255 letters, digits, ".", "-" and "_", and only an IPv6 address has ":".
bool isHostText(std::string_view text);
std::string hostTextOf(const std::string& text);  // the text itself; empty unless isHostText

// The text of a DHCP option: its printable ASCII characters, 1024 at most, up to the first zero byte, which some
// servers send at the end.
std::string optionText(std::span<const uint8_t> bytes);

// The times of a lease, counted from its grant. From `renew` on, the client asks the same server for more time; from
// `rebind` on, any server. At `lease` the lease ends; for DHCPv6 that is the preferred lifetime of the address.
struct LeaseTimes {
    std::chrono::steady_clock::time_point granted = std::chrono::steady_clock::now();
    std::chrono::seconds renew{}, rebind{}, lease{};

    // If `rebind` is 0 or later than `lease`, it becomes 7/8 of the lease. If `renew` is 0 or later than `rebind`, it
    // becomes half of the lease, but not later than `rebind`.
    static LeaseTimes of(std::chrono::seconds lease, std::chrono::seconds renew, std::chrono::seconds rebind);
    // `time` is `renew`, `rebind` or `lease`. The result counts from now; 0: the time has passed.
    uint32_t secondsUntil(std::chrono::seconds time) const;
};
