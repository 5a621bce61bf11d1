// The connection between ./bench and a phone on a PC. It is the socket "/dev/desk" below the phone's root,
// which only the user who runs the phone may open. The board has none.
//
// A request is a list of words, such as "key", "5", "up". The answer is a text or a picture.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

using SimulatorRequest = std::vector<std::string>;

struct SimulatorReply {
    bool done = false;
    std::string content;  // the answer; if the request was not done, the reason
};
inline SimulatorReply refused(const std::string& reason) {
    return {false, reason + "\n"};
}

// For the phone: starts the task "tDesk", which serves one request after the other. Returns the task's id. -1: the task
// has not been started; on the board it never is.
int openSimulatorSocket(std::function<SimulatorReply(const SimulatorRequest&)> serve);

// For ./bench. None: no phone uses this root, or it does not answer.
std::optional<SimulatorReply> queryPhone(const std::string& root, const SimulatorRequest& request);
