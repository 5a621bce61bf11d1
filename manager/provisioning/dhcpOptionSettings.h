// Applies the settings that a DHCP server sends as the text of an option: "NAME=VALUE,NAME=VALUE".
#pragma once

#include <string>
#include <string_view>
#include <vector>

// Applies the two options of one DHCPv4 answer, either of which may be empty. Where both set the same name, the site
// option counts.
void applyDhcpOptions(std::string_view vendorOption, std::string_view siteOption);
void ProcDHCPvars(std::string_view text);  // applies a site option alone

// Applies the option of a DHCPv6 answer: all of it if NVDHCPPREF prefers DHCPv6. Otherwise only names count that the
// last DHCPv4 options lack, and none at all if those options had no names.
void ProcDHCP6vars(std::string_view text);

struct OptionPair {
    std::string name;  // in capitals
    std::string value;
    bool operator==(const OptionPair&) const = default;
};

// Reads the pairs and applies none of them. A value may contain commas, and between double quotes also blanks and "=".
// Pairs that reach beyond character 351 are left out. Reading ends at the first error, which is logged with the name of
// the function `caller`.
std::vector<OptionPair> readOptionPairs(std::string_view text, const char* caller);
