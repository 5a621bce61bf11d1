// Asks the DHCP servers of one network for an address, by the machine's client program, from its construction on until
// it is destroyed, when it gives the address back. It changes nothing of the interface.
#pragma once

#include "manager/config/dhcp/dhcpLease.h"
#include "platform/childProgram.h"
#include "platform/descriptor.h"

enum class DhcpEvent {
    Bound,    // lease() is new, or was renewed
    Unbound,  // the address is no longer the phone's
};

class DhcpClient {
public:
    DhcpClient(const std::string& interface, const std::string& hostName, int siteOption);

    bool runs() { return m_program.runs(); }
    std::optional<DhcpEvent> next(int ticks);  // none in that time
    const std::optional<DhcpLease>& lease() const { return m_lease; }

    void renew();  // again before the server has answered: begins from the start

private:
    std::optional<DhcpEvent> take(const DhcpValues& values);

    const int m_siteOption;
    Descriptor m_reports;  // what the program says, see the script
    std::string m_unread;
    std::optional<DhcpLease> m_lease;
    ChildProgram m_program;
};
