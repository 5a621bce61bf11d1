#include "manager/vpn/ike/exchanges/configurationRecord.h"

#include <algorithm>

#include "manager/vpn/log/vpnLog.h"
#include "platform/network/socketAddress.h"

namespace {

constexpr size_t ADDRESS_OCTETS = 4;
constexpr std::chrono::seconds LONGEST_KEEP_ALIVE{60};

// A gateway may name them once more, when it is asked again or unasked.
void addServer(std::vector<uint32_t>& servers, uint32_t address) {
    constexpr size_t MOST_SERVERS = 5;
    if (servers.size() < MOST_SERVERS && std::ranges::find(servers, address) == servers.end())
        servers.push_back(address);
}

// Up to a zero octet, with which some gateways end it.
std::string textIn(const DataAttribute& attribute) {
    return {attribute.value.begin(), std::ranges::find(attribute.value, 0)};
}

std::string serverIn(const DataAttribute& attribute) {
    if (attribute.value.size() == ADDRESS_OCTETS)
        return SocketAddress::ofIPv4(attribute.number()).text();
    return textIn(attribute);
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
        case INTERNAL_NETMASK:
            record.netmask = attribute.number();
            break;
        case INTERNAL_DNS:
            addServer(record.dnsServers, attribute.number());
            break;
        case INTERNAL_WINS:
            addServer(record.winsServers, attribute.number());
            break;
        case INTERNAL_DHCP:
            record.dhcpServer = attribute.number();
            break;
        case VOVORA_KEEP_ALIVE:
            if (attribute.number() > 0)
                record.keepAlive = std::min(std::chrono::seconds(attribute.number()), LONGEST_KEEP_ALIVE);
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
        case APPLICATION_VERSION:
            record.version = textIn(attribute);
            break;
        case CISCO_BANNER:
            record.banner = textIn(attribute);
            break;
        case CHECKPOINT_PREFIX:
            if (vendor == GatewayVendor::vovora)
                setDomain(record, attribute);
            break;
        case CHECKPOINT_DOMAIN:
        case CISCO_DOMAIN:
            setDomain(record, attribute);
            break;
        case CISCO_BACKUP_GATEWAYS:
            record.backupGateways = textIn(attribute);
            break;
        case VOVORA_BACKUP_GATEWAY:
            record.backupGateways += (record.backupGateways.empty() ? "" : " ") + serverIn(attribute);
            break;
        case VOVORA_SERVER:
            record.serverAddress = serverIn(attribute);
            break;
        default:
            if (attribute.value.size() == ADDRESS_OCTETS)
                addNumber(record, attribute);
    }
}
