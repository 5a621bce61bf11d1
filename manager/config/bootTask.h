// The task "tBoot" starts the phone. The steps of the start stand in a table in bootTask.cpp. Afterwards the task keeps
// looking for servers that were not there in time (network/lateServers.h).
#pragma once

int tBoot();
