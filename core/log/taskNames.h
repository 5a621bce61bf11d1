// How log texts name a task.
#pragma once

#include <string>

// The task's name; "<Int Lvl>" for 0, which stands for a timer routine; "?Bad TaskID?" for a task that has ended.
std::string task_name_or_int_level(int task);
