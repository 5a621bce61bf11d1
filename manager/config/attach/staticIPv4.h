// The IPv4 address that somebody typed into the phone's settings, for as long as nobody else has it.
#pragma once

#include "manager/config/attach/addressSource.h"
#include "platform/tasks/deadline.h"

class StaticIPv4 : public AddressSource {
public:
    static bool isSetUp();  // whether the settings hold an address

    StaticIPv4();
    ~StaticIPv4() override;

    void turn() override;
    void linkCameBack() override { m_nextProbe = Deadline::in({}); }
    void describe(NetLease& lease) const override;
    bool hasConflict() const override { return m_isTaken; }

private:
    const NetLease m_settings;
    bool m_inUse = false;
    bool m_isTaken = false;
    Deadline m_nextProbe = Deadline::in({});
};
