// Simulates the phone's switch on a machine without one; baseL2SwAdaptor.h explains the functions. The network port is
// the phone's network interface. The PC port can have a link ("./bench pc in"), but no frames.
#pragma once

#include "bsp/dspg/src/baseL2SwAdaptor.h"
#include "platform/tasks/mutex.h"

class CRltkAdaptor : public CBaseL2SwAdaptor {
public:
    static CRltkAdaptor* instance();

    int switchGetLinkMode(int port, int& mode) override;
    int switchGetLinkStatus(int port, int& status) override;
    int switchSetLinkMode(int port, int mode) override;
    int switchSetPortMirror(int from, int to, bool on) override;
    int switchGetPortMirror(int& from, int& to, bool& on) override;
    int ClearARLTable(int port) override;
    int switchSetEapolRules(const EapolRules&) override { return 0; }
    int switchSeparateVlans(const VlanSeparation& separation) override;
    std::optional<MacAddress> switchGetComputer() override { return std::nullopt; }
    int switchSendToComputer(std::span<const uint8_t>) override { return -1; }

private:
    struct Mirror {
        int from = 0, to = 0;
        bool on = false;
    };
    Mutex m_mutex;
    Mirror m_mirror;
    VlanSeparation m_separation;
};
