// Gets an IPv4 address from the DHCP servers of the network. The client program udhcpc requests and renews it.
#pragma once

#include <optional>

#include "manager/config/attach/addressSource.h"
#include "manager/config/dhcp/dhcpProgram.h"

class DhcpIPv4 : public AddressSource {
public:
    // If no server has answered by `reuseTime`, the phone reuses its last address, unless another device is using that.
    explicit DhcpIPv4(Deadline reuseTime);
    ~DhcpIPv4() override;  // releases the address

    void update() override;  // call several times a second while there is a link
    void handleRestoredLink() override { confirm(); }
    void addTo(NetLease& lease) const override;  // replaces `lease` by the current lease, if there is one
    bool hasConflict() const override { return m_hasDeclined; }

private:
    void handle(const DhcpValues& report);
    void bind(const DhcpValues& report);
    void unbind();
    void reuseLastAddress();
    void confirm();  // asks the servers again, and keeps the address while it waits

    const int m_siteOption;  // the number of the DHCP option that contains settings
    Deadline m_reuseTime;
    std::optional<DhcpProgram> m_client;
    std::optional<NetLease> m_lease;
    Deadline m_leaseExpiry = Deadline::never();
    bool m_hasDeclined = false;  // another device is using the last address that a server has offered
    // If no server has confirmed the lease by this time, the client requests a new one.
    Deadline m_confirmationDeadline = Deadline::never();
    // If no call server has been found by this time, the phone asks the DHCP servers again, since the lease may come
    // from the wrong one.
    Deadline m_callServerDeadline = Deadline::never();
    bool m_hasCallServer = false;  // a call server had been found at the last update()
};
