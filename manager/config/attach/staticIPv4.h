// The IPv4 address that somebody has typed into the phone's settings. Before the phone uses it, it asks the network
// whether another device has it. If so, the phone has no IPv4 address, and asks again every 10 s.
#pragma once

#include "manager/config/attach/addressSource.h"
#include "platform/tasks/deadline.h"

class StaticIPv4 : public AddressSource {
public:
    static bool isSetUp();  // true: the settings contain an address

    StaticIPv4();
    ~StaticIPv4() override;

    void update() override;  // call it several times a second while there is a link
    void handleRestoredLink() override { m_nextProbe = Deadline::in({}); }
    void addTo(NetLease& lease) const override;  // while the phone uses the address: replaces all of `lease`
    bool hasConflict() const override { return m_isTaken; }

private:
    const NetLease m_settings;
    bool m_inUse = false;
    bool m_isTaken = false;                   // by another device
    Deadline m_nextProbe = Deadline::in({});  // when to look for another device with this address
};
