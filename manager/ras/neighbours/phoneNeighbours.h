// The rest of the phone, as registration uses it (manager/ras/registration/rasNeighbours.h).
#pragma once

#include "manager/ras/registration/rasNeighbours.h"

SignallingLink& phoneSignallingLink();
LoginDialogue& phoneLoginDialogue();
PhoneApplications& phoneApplications();
