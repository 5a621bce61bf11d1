// The entry point of the task "tBoot", which starts the phone with the steps in bootTask.cpp. Afterwards the task keeps
// polling for servers that were not available in time (network/lateServers.h).
#pragma once

int tBoot();
