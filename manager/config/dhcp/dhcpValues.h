// What a DHCP client hands over at an event, and ways to read it that trust none of it: whoever answers first on the
// network has written these texts.
#pragma once

#include <chrono>
#include <map>
#include <span>
#include <string>
#include <string_view>

using DhcpValues = std::map<std::string, std::string>;  // by the client's names for them

std::string valueOf(const DhcpValues& values, const std::string& name);             // empty without one
std::chrono::seconds secondsOf(const DhcpValues& values, const std::string& name);  // 0 without a number

// True for a host name or an address without a port, and for an empty text. Such texts reach files and other programs:
// they have at most 255 letters, digits, ".", "-" and "_", and only an IPv6 address has ":".
bool isHostText(std::string_view text);
std::string hostTextOf(const std::string& text);  // empty when it is none

// The printable characters up to the first zero byte, which some servers send at the end.
std::string optionText(std::span<const uint8_t> bytes);

// When a lease has to be renewed and when it ends, counted from its grant.
struct LeaseTimes {
    std::chrono::steady_clock::time_point granted = std::chrono::steady_clock::now();
    std::chrono::seconds renew{}, rebind{}, lease{};

    // With the usual shares of the lease for times that the server has not named, or that make no sense.
    static LeaseTimes of(std::chrono::seconds lease, std::chrono::seconds renew, std::chrono::seconds rebind);
    uint32_t secondsUntil(std::chrono::seconds time) const;  // 0 once it has passed
};
