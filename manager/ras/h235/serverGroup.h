// The Diffie-Hellman group that the call servers use.
#pragma once

#include "manager/encryption/dhGroup.h"

constexpr DhGroup SERVER_GROUP = DhGroup::modp1024;
