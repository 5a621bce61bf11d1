// The procedures in which the technician only chooses values for settings.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeDot1xProcedure();
std::unique_ptr<MenuScreen> makeEqualizationProcedure();
std::unique_ptr<MenuScreen> makeGainProcedure();
std::unique_ptr<MenuScreen> makeInterfaceProcedure();
std::unique_ptr<MenuScreen> makeSignalingProcedure();
std::unique_ptr<MenuScreen> makeSyslogProcedure();
std::unique_ptr<MenuScreen> makeTaggingProcedure();  // 802.1Q
