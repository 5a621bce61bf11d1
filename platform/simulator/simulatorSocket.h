// The connection between ./bench and a phone on a PC: the Unix domain socket "/dev/desk" below the phone's root, which
// only the user who runs the phone can open. A real phone has none.
//
// A request is a list of words, such as "key", "5", "up". The reply is a text or a picture.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

using SimulatorRequest = std::vector<std::string>;

struct SimulatorReply {
    bool done = false;
    std::string content;  // the reply, or the reason why the request was refused
};
inline SimulatorReply refused(const std::string& reason) {
    return {false, reason + "\n"};
}

// For the phone: starts the task "tDesk", which serves one request at a time. Returns the task's id, or -1 if it could
// not be started, as always on the board.
int openSimulatorSocket(std::function<SimulatorReply(const SimulatorRequest&)> serve);

// For ./bench. Returns std::nullopt if no phone uses this root, or if the phone does not reply.
std::optional<SimulatorReply> queryPhone(const std::string& root, const SimulatorRequest& request);
