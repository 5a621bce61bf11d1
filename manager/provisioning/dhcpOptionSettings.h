// Applies the settings that a DHCP server sends as the text of an option: "NAME=VALUE,NAME=VALUE".
#pragma once

#include <string>
#include <string_view>
#include <vector>

// Applies the two options of a DHCPv4 response. Each may be empty. If both contain a setting, the site option takes
// precedence.
void applyDhcpOptions(std::string_view vendorOption, std::string_view siteOption);
void ProcDHCPvars(std::string_view text);  // applies only a site option

// Applies the option of a DHCPv6 response: all settings if NVDHCPPREF prefers DHCPv6. Otherwise only those that are not
// in the last DHCPv4 options, and none if these contained no settings.
void ProcDHCP6vars(std::string_view text);

struct OptionPair {
    std::string name;  // in upper case
    std::string value;
    bool operator==(const OptionPair&) const = default;
};

// Parses the pairs without applying them. A value may contain commas, and also blanks and "=" if it is in double
// quotes. Pairs that extend beyond character 351 are ignored. Parsing stops at the first error, which is logged with
// the name of the function `caller`.
std::vector<OptionPair> readOptionPairs(std::string_view text, const char* caller);
