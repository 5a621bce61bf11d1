// What the settings say of the phone and its network, as the rows of four tabs.
#pragma once

#include "application/options/optionPage.h"

std::vector<OptionRow> ipParameterRows();
std::vector<OptionRow> qualityOfServiceRows();
std::vector<OptionRow> interfaceRows();
std::vector<OptionRow> miscellaneousRows();
