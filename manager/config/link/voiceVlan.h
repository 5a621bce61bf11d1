// The VLAN in which the phone sends its frames. The settings name it, and the network switch may change them by LLDP.
// If nobody answers the phone in that VLAN, it may use another one (attach/vlanChoice.h).
#pragma once

#include <atomic>

#include "manager/config/link/lldp/lldpFrame.h"

// True while the network switch names the VLAN by LLDP: then no script and no DHCP option may change these settings.
struct LldpVlanFlags {
    std::atomic<bool> voiceVlan{false};  // L2Q and L2QVLAN
    std::atomic<bool> phy2Vlan{false};   // PHY2VLAN, the VLAN of the computer at the PC port
};
inline LldpVlanFlags lldpVlanFlags;

// The setting L2Q. AUTO and ON do the same: frames get the VLAN of L2QVLAN. OFF: they never have a tag.
enum VlanTagging { TAGGING_AUTO = 0, TAGGING_ON = 1, TAGGING_OFF = 2 };

// The VLAN that the settings name, even if the phone uses another one. 0: frames should leave without a tag.
int configuredVlan();

// From now on the phone sends its frames in this VLAN, where it has no address yet. False: it sends them without a tag,
// because `vlan` is 0 or the machine cannot use that VLAN.
bool enterVlan(int vlan);

// Stores in the settings what the switch has said about VLAN, priority and DSCP. VlanChoice then changes the VLAN.
void applySwitchPolicy(const LldpNeighbour& neighbour);
void releaseSwitchPolicy();  // the switch is gone: the settings stay, but others may change them again

bool storeVlanForNextStart(int vlan);  // the next start begins in this VLAN. False: that cannot be stored

// For a phone in use: restarts it once no call is active, and the next start begins in this VLAN. If the VLAN cannot be
// stored, the phone does not restart.
void restartInVlan(int vlan);
