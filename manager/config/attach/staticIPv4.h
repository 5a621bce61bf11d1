// The manually configured IPv4 address. Before the phone uses it, it probes for another device with this address. If
// there is one, the phone has no IPv4 address, and probes again every 10 s.
#pragma once

#include "manager/config/attach/addressSource.h"
#include "platform/tasks/deadline.h"

class StaticIPv4 : public AddressSource {
public:
    static bool isSetUp();  // returns true if the settings contain an address

    StaticIPv4();
    ~StaticIPv4() override;

    void update() override;  // call several times a second while there is a link
    void handleRestoredLink() override { m_nextProbe = Deadline::in({}); }
    void addTo(NetLease& lease) const override;  // replaces all of `lease` if the phone is using the address
    bool hasConflict() const override { return m_isTaken; }

private:
    const NetLease m_settings;
    bool m_inUse = false;
    bool m_isTaken = false;                   // by another device
    Deadline m_nextProbe = Deadline::in({});  // when to probe for another device with this address
};
