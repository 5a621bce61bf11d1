// The procedures in which the technician types one number.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

// The group of the phone. Settings files can hold values for one group.
std::unique_ptr<MenuScreen> makeGroupProcedure();
// SSON: the number of the DHCP option that brings the phone its settings.
std::unique_ptr<MenuScreen> makeSiteOptionProcedure();
std::unique_ptr<MenuScreen> makeVlanProcedure();  // the id of the VLAN; 0: none
// The seconds that the phone waits for an address in its VLAN before it tries without a VLAN. 0: it waits for ever.
std::unique_ptr<MenuScreen> makeVlanTestProcedure();
