// The neighbours that registration has in the phone.
#pragma once

#include "manager/ras/registration/rasNeighbours.h"

SignallingLink& phoneSignallingLink();
LoginDialogue& phoneLoginDialogue();
PhoneApplications& phoneApplications();
