// The name of a task for logs.
#pragma once

#include <string>

// `task` is an id of taskLib.h, not a TaskNumber. Returns "<Int Lvl>" for 0, which is a timer routine or the main
// thread, and "?Bad TaskID?" for a task that has ended.
std::string task_name_or_int_level(int task);
