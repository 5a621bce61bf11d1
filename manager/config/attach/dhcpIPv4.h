// An IPv4 address from the network's DHCP servers. The client program udhcpc asks for it and renews it.
#pragma once

#include <optional>

#include "manager/config/attach/addressSource.h"
#include "manager/config/dhcp/dhcpProgram.h"

class DhcpIPv4 : public AddressSource {
public:
    // If no server has answered by `reuseTime`, the phone goes on with its last address, unless another device has it.
    explicit DhcpIPv4(Deadline reuseTime);
    ~DhcpIPv4() override;  // gives the address up

    void update() override;  // call it several times a second while there is a link
    void handleRestoredLink() override { confirm(); }
    void addTo(NetLease& lease) const override;  // replaces `lease` by the present lease, if there is one
    bool hasConflict() const override { return m_hasDeclined; }

private:
    void handle(const DhcpValues& report);
    void bind(const DhcpValues& report);
    void unbind();
    void reuseLastAddress();
    void confirm();  // asks the servers anew, and keeps the address meanwhile

    const int m_siteOption;  // the number of the DHCP option with settings
    Deadline m_reuseTime;
    std::optional<DhcpProgram> m_client;
    std::optional<NetLease> m_lease;
    Deadline m_leaseEnd = Deadline::never();
    bool m_hasDeclined = false;  // another device has the address that a server offered last
    // If no server has confirmed the lease by then, the client asks for a new one.
    Deadline m_confirmationEnd = Deadline::never();
    // If no call server is found by then, the phone asks for its lease anew: it may have come from a wrong DHCP server.
    Deadline m_doubtTime = Deadline::never();
    bool m_hasCallServer = false;  // a call server was found, as of the last update()
};
