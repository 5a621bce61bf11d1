// An address from a DHCP server.
#pragma once

#include <memory>

#include "manager/config/INetAttach.h"

std::unique_ptr<INetAttach> makeDhcpAttach();  // null: this phone has no DHCP client
