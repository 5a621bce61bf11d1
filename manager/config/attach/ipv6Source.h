// The phone's IPv6 addresses. The phone uses the first of these that exists: the address in the settings, one from a
// DHCPv6 server, or one that the kernel has configured from router advertisements. The DHCPv6 client program, dhclient,
// only runs if a router announces DHCPv6.
#pragma once

#include <optional>

#include "manager/config/attach/addressSource.h"
#include "manager/config/dhcp/dhcpProgram.h"
#include "manager/config/dhcp/dhcpV6Lease.h"
#include "platform/network/ipv6State.h"

class IPv6Source : public AddressSource {
public:
    IPv6Source();
    ~IPv6Source() override;  // blocks for up to ten seconds to release an address at the DHCPv6 server

    void update() override;              // call several times a second while there is a link
    void handleRestoredLink() override;  // drops all addresses and starts again
    void addTo(NetLease& lease) const override;
    bool hasConflict() const override;  // returns true if another device is using one of these addresses

private:
    void start();
    void updateRouters();
    void listenToClient();
    void handle(DhcpValues report);
    void setLease(std::optional<DhcpV6Lease> lease);
    void releaseAddress();
    std::string assignedAddress() const;  // from the settings or the DHCPv6 server; may be empty
    void addAddressesTo(NetLease& lease) const;

    const std::string m_staticAddress;  // from the settings; may be empty
    const int m_siteOption;             // the number of the vendor suboption that contains settings
    Dhcp6Offer m_requested = Dhcp6Offer::nothing;
    std::optional<DhcpProgram> m_client;
    // When to request information again if there is no address to renew.
    Deadline m_informationExpiry = Deadline::never();
    std::string m_server;  // the address of the last DHCPv6 server that answered
    std::optional<DhcpV6Lease> m_lease;
    std::string m_addressInUse;  // the latest address, even if the phone has lost it
};

// Adds the IPv6 addresses and the router of an interface to `lease`. If `assignedAddress` is not empty, the phone uses
// only that address, and none while the interface does not have it. Otherwise it selects a global address or, without
// one, a unique local one; after startup it keeps `addressInUse` until that is deprecated.
void addIPv6Addresses(const std::string& interface, const std::string& assignedAddress, const std::string& addressInUse,
                      NetLease& lease);
