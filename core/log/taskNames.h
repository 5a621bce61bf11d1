// The name of a task for logs.
#pragma once

#include <string>

// `task`: an id of taskLib.h, not a TaskNumber. The result is "<Int Lvl>" for 0, which means a timer routine or the
// main thread, and "?Bad TaskID?" for a task that has ended.
std::string task_name_or_int_level(int task);
