#include "manager/vpn/ike/exchanges/configurationRecord.h"

#include <algorithm>

#include "manager/vpn/log/vpnLog.h"

namespace {

constexpr size_t ADDRESS_OCTETS = 4;
constexpr std::chrono::seconds MAX_KEEP_ALIVE{60};

// Ignores duplicates: the gateway sends the same servers again when the phone requests its configuration again.
void addNameServer(IkeCfgRecord& record, uint32_t address) {
    constexpr size_t MAX_SERVERS = 5;
    std::vector<uint32_t>& servers = record.dnsServers;
    if (servers.size() < MAX_SERVERS && std::ranges::find(servers, address) == servers.end())
        servers.push_back(address);
}

// Some gateways terminate the text with a zero octet.
std::string textIn(const DataAttribute& attribute) {
    return {attribute.value.begin(), std::ranges::find(attribute.value, 0)};
}

void setDomain(IkeCfgRecord& record, const DataAttribute& attribute) {
    if (!record.domain.empty())
        vpnInformation("Multiple domain suffix sent by server, %s domain suffix will be ignrored",
                       record.domain.c_str());
    record.domain = textIn(attribute);
}

void addNumber(IkeCfgRecord& record, const DataAttribute& attribute) {
    switch (attribute.type) {
        case INTERNAL_ADDRESS:
            record.address = attribute.number();
            break;
        case INTERNAL_DNS:
            addNameServer(record, attribute.number());
            break;
        case VOVORA_KEEP_ALIVE:
            if (attribute.number() > 0)
                record.keepAlive = std::min(std::chrono::seconds(attribute.number()), MAX_KEEP_ALIVE);
            break;
        case VOVORA_NAT_KEEP_ALIVE:
            record.natKeepAlive = std::chrono::seconds(attribute.number());
            break;
        default:
            break;
    }
}

}  // namespace

void addToRecord(IkeCfgRecord& record, const DataAttribute& attribute, GatewayVendor vendor) {
    switch (attribute.type) {
        case CISCO_BANNER:
            record.banner = textIn(attribute);
            break;
        case VOVORA_DOMAIN:
            if (vendor == GatewayVendor::vovora)
                setDomain(record, attribute);
            break;
        case CHECKPOINT_DOMAIN:
        case CISCO_DOMAIN:
            setDomain(record, attribute);
            break;
        default:
            if (attribute.value.size() == ADDRESS_OCTETS)
                addNumber(record, attribute);
    }
}
