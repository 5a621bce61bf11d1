// What a network manager can read of the phone, by number (leaves.inc). For any task that holds no lock.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

// As it goes to the agent: four octets, the lowest of a number first, or a text in 256. None: there is no such leaf.
std::optional<std::string> answerLeaf(int32_t leaf);
