// The procedures (screens of the craft menu) in which the technician types one number.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

// The group of the phone. Settings files can have values that only apply to one group.
std::unique_ptr<MenuScreen> makeGroupProcedure();
// SSON: the number of the DHCP option with the phone's settings.
std::unique_ptr<MenuScreen> makeSiteOptionProcedure();
std::unique_ptr<MenuScreen> makeVlanProcedure();  // the VLAN id, or 0 for none
// The time in seconds that the phone waits for an address in its VLAN before it tries without a VLAN, or 0 to wait
// indefinitely.
std::unique_ptr<MenuScreen> makeVlanTestProcedure();
