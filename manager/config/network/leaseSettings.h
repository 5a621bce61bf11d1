// Lets the rest of the phone know its address: by the settings, which everybody reads.
#pragma once

#include "manager/config/INetAttach.h"

void storeLease(const NetLease& lease);
void forgetLease();
