// The procedures (screens of the craft menu) that offer the values of settings.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeDot1xProcedure();         // 802.1X: the authentication at the network
std::unique_ptr<MenuScreen> makeEqualizationProcedure();  // the equalization of the handset
std::unique_ptr<MenuScreen> makeGainProcedure();          // automatic gain control
std::unique_ptr<MenuScreen> makeInterfaceProcedure();     // speed and duplex mode of the two Ethernet ports
std::unique_ptr<MenuScreen> makeSignalingProcedure();     // H.323 or SIP, after a restart
std::unique_ptr<MenuScreen> makeSyslogProcedure();        // the severity of the events for the log server
std::unique_ptr<MenuScreen> makeTaggingProcedure();       // 802.1Q: VLAN tagging
