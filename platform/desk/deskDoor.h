// The door through which somebody works a phone on a desk from outside: "/dev/desk" below the phone's root, open only
// to the user who runs the phone. The board has none.
//
// A request is a list of words ("key", "5", "up"), the answer a text or a picture.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

using DeskRequest = std::vector<std::string>;

struct DeskAnswer {
    bool done = false;
    std::string content;  // when it is not done: why
};
inline DeskAnswer refused(const std::string& reason) {
    return {false, reason + "\n"};
}

// The phone's side: spawns the task "tDesk", which serves one request after the other. Its id; -1 on the board and when
// the door cannot be opened.
int openDeskDoor(std::function<DeskAnswer(const DeskRequest&)> serve);

// The other side. Nothing when no phone runs below this root, or when it does not answer.
std::optional<DeskAnswer> askPhone(const std::string& root, const DeskRequest& request);
