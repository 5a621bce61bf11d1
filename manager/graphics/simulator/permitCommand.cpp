/*
 * Lists the permissions if there are no words, changes one if there are two, and refuses
 * everything that permit() rejects.
 */
#include "manager/graphics/simulator/permitCommand.h"

#include "platform/board/permissions.h"

SimulatorReply servePermit(std::span<const std::string> words) {
    if (words.empty())
        return {true, permissionList()};
    if (words.size() == 2 && permit(words[0], words[1]))
        return {true, ""};
    return refused("\"serial\" takes 0 to 2, \"test\" and \"firmware\" 0 or 1. ./bench permit tells what they are.");
}
