#include "core/log/taskNames.h"

#include "platform/tasks/taskLib.h"

std::string task_name_or_int_level(int task) {
    if (task == 0)
        return "<Int Lvl>";
    std::string name = taskName(task);
    return name.empty() ? "?Bad TaskID?" : name;
}
