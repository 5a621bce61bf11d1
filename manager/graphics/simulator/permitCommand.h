// "./bench permit" lists or changes which ways into the phone are open to developers.
#pragma once

#include <span>
#include <string>

#include "platform/simulator/simulatorSocket.h"

// `words` are those after "permit". Without any, the answer is the list.
SimulatorReply servePermit(std::span<const std::string> words);
