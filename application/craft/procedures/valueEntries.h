// The procedures that take one number each.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeGroupProcedure();
std::unique_ptr<MenuScreen> makeSiteOptionProcedure();  // SSON: the DHCP option that brings the phone its settings
std::unique_ptr<MenuScreen> makeVlanProcedure();
std::unique_ptr<MenuScreen> makeVlanTestProcedure();  // how long the phone waits for an answer in its VLAN
