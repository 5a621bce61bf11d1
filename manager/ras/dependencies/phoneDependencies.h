// The phone's implementations of the interfaces in manager/ras/registration/rasDependencies.h.
#pragma once

#include "manager/ras/registration/rasDependencies.h"

SignallingLink& phoneSignallingLink();
LoginDialogue& phoneLoginDialogue();
PhoneApplications& phoneApplications();
