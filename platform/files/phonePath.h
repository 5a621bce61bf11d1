// Where a file of the phone lies on this machine.
#pragma once

#include <string>
#include <string_view>

// The given absolute path of the phone's file system ("/VelorDir/customerdata/config.ini") below the one root that
// holds all of this phone's files: PHONE_ROOT, read once at first use. Without it, "phone" in the folder where the
// phone was started, or the whole machine on the board. No path leaves the root by "..".
std::string phonePath(std::string_view path);

// Takes the root for this process until it ends. False when another phone has it: each would undo the other's files.
bool claimPhoneRoot();

// Tests and tools: another root from now on.
void setPhoneRoot(std::string root);
