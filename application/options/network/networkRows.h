// The rows of four tabs of "Network Information", with the settings of the phone and its network.
#pragma once

#include "application/options/network/networkAddresses.h"
#include "application/uimgr/services/pages/menuPage.h"

// The addresses in `typed` override those in use.
std::vector<MenuRow> ipParameterRows(const TypedAddresses& typed = {});
std::vector<MenuRow> qualityOfServiceRows();
std::vector<MenuRow> interfaceRows();
std::vector<MenuRow> miscellaneousRows();

std::u16string taggingText();  // returns the name of the configured mode for VLAN tagging (802.1Q)
