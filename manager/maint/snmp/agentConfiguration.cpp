#include "manager/maint/snmp/agentConfiguration.h"

#include <algorithm>

#include "core/net/ipv6Address.h"

namespace {

// An experimental OID subtree, which needs no registration.
constexpr std::string_view ENTERPRISE = ".1.3.6.1.4.1.8072.9999.9999";

char modelDigit(std::string_view model) {
    constexpr std::string_view MODELS[] = {"5308", "5311", "5321", "5341", "K254", "K264"};
    const auto known = std::ranges::find(MODELS, model.substr(0, 4));
    return known == std::end(MODELS) ? '0' : static_cast<char>('1' + (known - std::begin(MODELS)));
}

}  // namespace

bool isCommunity(std::string_view text) {
    constexpr size_t MAX_LENGTH = 32;
    return !text.empty() && text.size() <= MAX_LENGTH && std::ranges::all_of(text, [](char c) {
        return c > ' ' && c < 0x7f && c != '"' && c != '\'' && c != '#' && c != '\\';
    });
}

std::string agentConfiguration(const SnmpAgentInfo& info) {
    std::string text = "sysDescr Velor Phone\nsysName " + info.hostName + "\ndlmod velor53x1MIB " + info.modulePath +
                       "\nsysObjectID " + std::string(ENTERPRISE) + ".1.69.5." + modelDigit(info.model) + "\n";
    if (isCommunity(info.community))
        for (const uint32_t manager : info.managers)
            text += "rocommunity " + info.community + " " + ipv4Text(manager) + "\n";
    return text;
}
