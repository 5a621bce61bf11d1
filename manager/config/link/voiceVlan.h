// The VLAN in which the phone speaks: of its settings, which the switch may change by LLDP.
#pragma once

#include <atomic>

#include "manager/config/link/lldp/lldpFrame.h"

// What the switch is in charge of. Meanwhile neither a settings file nor a DHCP option changes these settings.
struct LldpVlanFlags {
    std::atomic<bool> voiceVlan{false};  // L2Q and L2QVLAN
    std::atomic<bool> phy2Vlan{false};   // PHY2VLAN
};
inline LldpVlanFlags lldpVlanFlags;

// The setting L2Q.
enum VlanTagging { TAGGING_AUTO = 0, TAGGING_ON = 1, TAGGING_OFF = 2 };

int voiceVlan();  // 0: frames leave without a tag

// Lets the phone speak in this VLAN from now on. False when it speaks without a tag: for 0, and when there is no way
// in.
bool enterVlan(int vlan);

void obeySwitch(const LldpNeighbour& neighbour);
void forgetSwitch();  // the settings keep what it said

bool noteVlanForNextStart(int vlan);  // false when it cannot be written down

// Takes a phone that is in use to another VLAN: it restarts once no call is up, and begins there.
void restartInVlan(int vlan);
