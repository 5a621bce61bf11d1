// Reads single values from the reports of a DHCP client program. The values come from any device that answers DHCP
// requests on the network, so they are untrusted.
#pragma once

#include <chrono>
#include <map>
#include <span>
#include <string>
#include <string_view>

using DhcpValues = std::map<std::string, std::string>;  // by the names in the reports

std::string valueOf(const DhcpValues& values, const std::string& name);  // empty if there is no such value
// 0 if there is no such value, or it is not a number.
std::chrono::seconds secondsOf(const DhcpValues& values, const std::string& name);

// Returns true for a host name or address without a port, and for an empty text. Such texts reach files and other
// programs: they have at most 255 letters, digits, ".", "-" and "_", and only an IPv6 address has ":".
bool isHostText(std::string_view text);
std::string hostTextOf(const std::string& text);  // the text itself, or an empty string unless isHostText()

// Returns the text of a DHCP option: its printable ASCII characters, at most 1024, up to the first NUL, which some
// servers append.
std::string optionText(std::span<const uint8_t> bytes);

// The times of a lease, since it was granted. From `renew` on (T1), the client asks the same server for an extension;
// from `rebind` on (T2), any server. The lease expires at `lease`, which for DHCPv6 is the preferred lifetime of the
// address.
struct LeaseTimes {
    std::chrono::steady_clock::time_point granted = std::chrono::steady_clock::now();
    std::chrono::seconds renew{}, rebind{}, lease{};

    // If `rebind` is 0 or later than `lease`, it becomes 7/8 of the lease. If `renew` is 0 or later than `rebind`, it
    // becomes half of the lease, but not later than `rebind`.
    static LeaseTimes of(std::chrono::seconds lease, std::chrono::seconds renew, std::chrono::seconds rebind);
    // `time` is `renew`, `rebind` or `lease`. Returns the seconds from now, or 0 if the time has passed.
    uint32_t secondsUntil(std::chrono::seconds time) const;
};
