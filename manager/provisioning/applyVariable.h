// Applies a setting that comes from outside the phone: from a line of a script, or from a DHCP option.
#pragma once

#include <string>
#include <string_view>

#include "manager/data/dataTag.h"

// Sets the setting `name`. Commas separate the elements of a list. A list of servers replaces the old one, but a list
// of numbers is added to the old one.
//
// False: the phone refuses this name or value. It is then among the bad settings of CDataMgr. A refused DHCP option is
// also logged at once; a refused line of a script is not, because the phone may not know its log server yet.
// True also for what the phone ignores on purpose, such as a VLAN that the network switch has already chosen.
bool IPTapplyVariable(const std::string& name, const std::string& value, SetOrigin origin);

// True when everything between the commas is a host name or an address, without a port. The list may be empty, and have
// spare commas.
bool isListOfHosts(std::string_view list);
