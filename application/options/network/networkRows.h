// The rows of four tabs of "Network Information". They show settings of the phone and its network.
#pragma once

#include "application/options/network/networkAddresses.h"
#include "application/uimgr/services/pages/menuPage.h"

// The addresses in `typed` are shown in place of those in use.
std::vector<MenuRow> ipParameterRows(const TypedAddresses& typed = {});
std::vector<MenuRow> qualityOfServiceRows();
std::vector<MenuRow> interfaceRows();
std::vector<MenuRow> miscellaneousRows();

std::u16string taggingText();  // the name of the chosen mode for VLAN tags (802.1Q)
