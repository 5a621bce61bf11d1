// Applies a setting from outside the phone: from a line of a script, or from a DHCP option.
#pragma once

#include <string>
#include <string_view>

#include "manager/data/dataTag.h"

// Sets the setting `name`. The elements of a list are separated by commas. A list of servers replaces the old one, but
// a list of numbers is appended to the old one.
//
// Returns false if the phone rejects the name or the value, which is then recorded as a bad setting in CDataMgr. A
// rejected DHCP option is also logged immediately; a rejected line of a script is not, because the phone may not know
// its log server yet. Also returns true for what the phone ignores on purpose, such as a VLAN if the network switch has
// already announced one.
bool IPTapplyVariable(const std::string& name, const std::string& value, SetOrigin origin);

// Returns true if all elements of the comma-separated list are host names or addresses, without a port. The list may be
// empty or have extra commas.
bool isListOfHosts(std::string_view list);
