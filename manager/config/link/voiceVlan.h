// The VLAN of the phone's frames. It is in the settings, which the network switch may change by LLDP. If the phone gets
// no address in that VLAN, it may use another one (attach/vlanChoice.h).
#pragma once

#include <atomic>

#include "manager/config/link/lldp/lldpFrame.h"

// Each flag is true while the network switch announces this VLAN by LLDP. Scripts and DHCP options then cannot change
// the settings named beside the flag.
struct LldpVlanFlags {
    std::atomic<bool> voiceVlan{false};  // L2Q and L2QVLAN
    std::atomic<bool> phy2Vlan{false};   // PHY2VLAN, the VLAN of the computer at the PC port
};
inline LldpVlanFlags lldpVlanFlags;

// The setting L2Q. With AUTO and ON, which are equivalent, frames are tagged with L2QVLAN. With OFF they are always
// untagged.
enum VlanTagging { TAGGING_AUTO = 0, TAGGING_ON = 1, TAGGING_OFF = 2 };

// Returns the VLAN in the settings, even if the phone uses another one; 0 for untagged frames.
int configuredVlan();

// Sends all further frames in this VLAN, where the phone has no address yet. Returns false if they are untagged,
// because `vlan` is 0 or the machine cannot use that VLAN.
bool enterVlan(int vlan);

// Stores the VLAN, priority and DSCP from the switch in the settings. VlanChoice then changes the VLAN.
void applySwitchPolicy(const LldpNeighbour& neighbour);
void releaseSwitchPolicy();  // call when the switch is gone: keeps the settings, but others may change them again

bool storeVlanForNextStart(int vlan);  // returns false if the VLAN cannot be stored

// For a phone in use: restarts it in this VLAN as soon as there is no active call. Does not restart if the VLAN cannot
// be stored.
void restartInVlan(int vlan);
