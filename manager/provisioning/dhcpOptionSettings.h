// Settings that a DHCP server sends as the text of an option: NAME=VALUE,NAME=VALUE.
#pragma once

#include <string>
#include <string_view>
#include <vector>

void ProcDHCPvars(std::string_view text);  // of DHCPv4
// Both texts of one DHCPv4 answer, either of which may be empty. The site option has the last word.
void applyDhcpOptions(std::string_view vendorOption, std::string_view siteOption);

// Of DHCPv6. Unless NVDHCPPREF prefers it, it only adds to what the last DHCPv4 answer has set.
void ProcDHCP6vars(std::string_view text);

struct OptionPair {
    std::string name;  // in capitals
    std::string value;
    bool operator==(const OptionPair&) const = default;
};

// A value may hold commas, and between double quotes blanks and "=". The pairs up to the first fault, which is logged
// in the name of the caller.
std::vector<OptionPair> readOptionPairs(std::string_view text, const char* caller);
