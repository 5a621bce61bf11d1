// Executes the commands that ./bench sends to a running phone, except those for audio (soundCommands.h).
#pragma once

#include "platform/simulator/simulatorSocket.h"

SimulatorReply serveSimulatorRequest(const SimulatorRequest& request);
