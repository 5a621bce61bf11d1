// The command "./bench permit", which lists or changes what developers may do with the phone (permissions.h).
#pragma once

#include <span>
#include <string>

#include "platform/simulator/simulatorSocket.h"

// `words` are the arguments of the command. Without any, returns the list.
SimulatorReply servePermit(std::span<const std::string> words);
