// The procedures in which the technician only chooses values for settings.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeDot1xProcedure();         // 802.1X: the login at the network
std::unique_ptr<MenuScreen> makeEqualizationProcedure();  // the sound of the handset
std::unique_ptr<MenuScreen> makeGainProcedure();          // automatic gain control
std::unique_ptr<MenuScreen> makeInterfaceProcedure();     // the speed of the two Ethernet ports
std::unique_ptr<MenuScreen> makeSignalingProcedure();     // whether the phone speaks H.323 or SIP after a restart
std::unique_ptr<MenuScreen> makeSyslogProcedure();        // which events go to the log server
std::unique_ptr<MenuScreen> makeTaggingProcedure();       // 802.1Q: whether the phone sends VLAN tags
