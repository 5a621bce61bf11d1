#include "manager/data/protectedNetworks.h"

#include <bit>
#include <charconv>
#include <string>

#include "core/net/ipv6Address.h"
#include "manager/data/store/settingText.h"
#include "platform/console/console.h"

namespace {

constexpr size_t MAX_NETWORKS = 5;
constexpr int ADDRESS_BITS = 32;
constexpr uint32_t ALL_ONES = 0xFFFFFFFF;

std::optional<uint32_t> maskOfLength(std::string_view text) {
    int length = -1;
    const char* end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data(), end, length);
    if (error != std::errc() || rest != end || length < 0 || length > ADDRESS_BITS)
        return std::nullopt;
    return length == 0 ? 0 : ALL_ONES << (ADDRESS_BITS - length);
}

std::optional<uint32_t> readMask(std::string_view text) {
    if (text.find('.') == text.npos)
        return maskOfLength(text);
    const auto mask = parseIPv4(text);
    const bool onesComeFirst = mask && std::countl_one(*mask) + std::countr_zero(*mask) == ADDRESS_BITS;
    return onesComeFirst ? mask : std::nullopt;
}

std::optional<Ipv4Network> refuse(const std::string& network, const char* reason) {
    printLine("\nSubnet %s - %s", network.c_str(), reason);
    return std::nullopt;
}

std::optional<Ipv4Network> readNetwork(const std::string& text) {
    const size_t slash = text.rfind('/');
    if (slash == text.npos)
        return refuse(text, "no mask specified");
    const auto mask = readMask(std::string_view(text).substr(slash + 1));
    if (!mask)
        return refuse(text, "invalid mask");
    const auto address = parseIPv4(text.substr(0, slash));
    if (!address || *address == ALL_ONES)
        return refuse(text, "invalid IP address");
    return Ipv4Network{*address & *mask, *mask};  // the text may contain the address of a host in the network
}

}  // namespace

std::optional<std::vector<Ipv4Network>> readProtectedNetworks(std::string_view text) {
    std::vector<Ipv4Network> networks;
    for (const std::string& entry : splitAtCommas(text)) {
        const auto network = readNetwork(entry);
        if (!network || networks.size() == MAX_NETWORKS)
            return std::nullopt;
        networks.push_back(*network);
    }
    return networks;
}
