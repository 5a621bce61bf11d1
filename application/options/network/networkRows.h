// What the settings say of the phone and its network, as the rows of four tabs.
#pragma once

#include "application/options/network/networkAddresses.h"
#include "application/uimgr/services/pages/menuPage.h"

std::vector<MenuRow> ipParameterRows(const TypedAddresses& typed = {});
std::vector<MenuRow> qualityOfServiceRows();
std::vector<MenuRow> interfaceRows();
std::vector<MenuRow> miscellaneousRows();

std::u16string taggingText();  // how the phone uses 802.1Q
