// The one way in which a name and a value from outside the phone, of a settings file or a DHCP option, reach a setting.
#pragma once

#include <string>
#include <string_view>

#include "manager/data/dataTag.h"

// Whether it counts as set. What is refused is noted among the bad settings of the store. A
// value with commas is a list; what the switch is in charge of by LLDP stays as it is.
bool IPTapplyVariable(const std::string& name, const std::string& value, SetOrigin origin);

bool isServerText(std::string_view list);  // of names and addresses, with commas between them
