// The phone's IPv6 addresses. The first of these that exists counts: the address of the settings, one from a DHCPv6
// server, one that the kernel makes from what the routers announce. The DHCPv6 client program, dhclient, runs only
// where a router announces such a server.
#pragma once

#include <optional>

#include "manager/config/attach/addressSource.h"
#include "manager/config/dhcp/dhcpProgram.h"
#include "manager/config/dhcp/dhcpV6Lease.h"
#include "platform/network/ipv6State.h"

class IPv6Source : public AddressSource {
public:
    IPv6Source();
    ~IPv6Source() override;  // waits up to ten seconds while it returns an address to the DHCPv6 server

    void update() override;              // call it several times a second while there is a link
    void handleRestoredLink() override;  // drops all addresses and asks anew
    void addTo(NetLease& lease) const override;
    bool hasConflict() const override;  // true: another device has one of these addresses

private:
    void start();
    void updateRouters();
    void listenToClient();
    void handle(DhcpValues report);
    void setLease(std::optional<DhcpV6Lease> lease);
    void returnAddress();
    std::string givenAddress() const;  // that of the settings or of the DHCPv6 server; may be empty
    void addAddressesTo(NetLease& lease) const;

    const std::string m_staticAddress;  // that of the settings; may be empty
    const int m_siteOption;             // the number of the DHCP vendor option's part that has settings
    Dhcp6Offer m_askedFor = Dhcp6Offer::nothing;
    std::optional<DhcpProgram> m_client;
    Deadline m_informationEnds = Deadline::never();  // when to ask again for information without a lease
    std::string m_server;                            // the address of the DHCPv6 server that answered last
    std::optional<DhcpV6Lease> m_lease;
    std::string m_addressInUse;  // the latest address, even if it is gone
};

// Adds the IPv6 addresses and the router of an interface to `lease`. The phone's address is `givenAddress`, or none
// while the interface lacks that. If `givenAddress` is empty, the phone chooses: once it has started, it keeps
// `addressInUse` until that is deprecated; otherwise it takes a global address or, without one, a unique local one.
void addIPv6Addresses(const std::string& interface, const std::string& givenAddress, const std::string& addressInUse,
                      NetLease& lease);
