// What the settings say of the phone and its network, as the rows of four tabs.
#pragma once

#include "application/uimgr/services/pages/menuPage.h"

std::vector<MenuRow> ipParameterRows();
std::vector<MenuRow> qualityOfServiceRows();
std::vector<MenuRow> interfaceRows();
std::vector<MenuRow> miscellaneousRows();
