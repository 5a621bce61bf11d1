// Obeys the commands that ./bench sends to a running phone, except those for the sound (soundCommands.h).
#pragma once

#include "platform/simulator/simulatorSocket.h"

SimulatorReply serveSimulatorRequest(const SimulatorRequest& request);
