// The phone's IPv6 addresses: that of the settings, else one of a DHCPv6 server, else the one that the kernel makes
// from what the routers announce. The client program dhclient runs only where they announce such a server.
#pragma once

#include <optional>

#include "manager/config/attach/addressSource.h"
#include "manager/config/dhcp/dhcpProgram.h"
#include "manager/config/dhcp/dhcpV6Lease.h"
#include "platform/network/ipv6State.h"

class IPv6Source : public AddressSource {
public:
    IPv6Source();
    ~IPv6Source() override;

    void turn() override;
    void linkCameBack() override;
    void describe(NetLease& lease) const override;
    bool hasConflict() const override;

private:
    void begin();
    void followRouters();
    void listenToClient();
    void take(DhcpValues report);
    void setLease(std::optional<DhcpV6Lease> lease);
    void giveBack();
    std::string givenAddress() const;
    void describeAddresses(NetLease& lease) const;

    const std::string m_staticAddress;  // empty: none
    const int m_siteOption;
    Dhcp6Offer m_askedFor = Dhcp6Offer::nothing;
    std::optional<DhcpProgram> m_client;
    Deadline m_informationEnds = Deadline::never();
    std::string m_server;  // who has answered last
    std::optional<DhcpV6Lease> m_lease;
    std::string m_addressInUse;
};

// Adds the addresses that an interface can use now, and its router. The given one, if any, is the only one that counts;
// without it the one in use stays the phone's, whatever further networks a router announces.
void describeIPv6(const std::string& interface, const std::string& givenAddress, const std::string& addressInUse,
                  NetLease& lease);
