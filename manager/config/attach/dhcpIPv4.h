// An IPv4 address from the network's DHCP servers, by the client program udhcpc, which also renews it.
#pragma once

#include <optional>

#include "manager/config/attach/addressSource.h"
#include "manager/config/dhcp/dhcpProgram.h"

class DhcpIPv4 : public AddressSource {
public:
    explicit DhcpIPv4(Deadline reuseDue);  // of the phone's last address, if no server has answered by then
    ~DhcpIPv4() override;

    void turn() override;
    void linkCameBack() override { confirm(); }
    void describe(NetLease& lease) const override;
    bool hasConflict() const override { return m_hasDeclined; }

private:
    void take(const DhcpValues& report);
    void bind(const DhcpValues& report);
    void unbind();
    void reuseLastAddress();
    void confirm();

    const int m_siteOption;
    Deadline m_reuseDue;
    std::optional<DhcpProgram> m_client;
    std::optional<NetLease> m_lease;
    Deadline m_leaseEnd = Deadline::never();
    bool m_hasDeclined = false;
    Deadline m_confirmation = Deadline::never();  // by when a server has to say that the lease still holds
    Deadline m_doubt = Deadline::never();         // while it has led to no call server
    bool m_hasCallServer = false;
};
