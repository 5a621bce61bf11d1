// The rest of the phone, as registration uses it (manager/ras/registration/rasDependencies.h).
#pragma once

#include "manager/ras/registration/rasDependencies.h"

SignallingLink& phoneSignallingLink();
LoginDialogue& phoneLoginDialogue();
PhoneApplications& phoneApplications();
