// A task that is owned by an object. The destructor tells the task to stop, and waits until it has ended. So make this
// the last member of a class: the task then never outlives the other members.
#pragma once

#include <functional>
#include <string>

namespace Utils {

class CThread {
public:
    CThread() = default;
    ~CThread();
    CThread(const CThread&) = delete;
    CThread& operator=(const CThread&) = delete;

    // Starts the routine, after stopping an earlier one that is still running. Returns 0 on success and -1 on failure.
    // The routine must return soon after taskStopRequested() becomes true. Its result is ignored. Priorities are from
    // 0, the highest, to 255. The stack size is ignored.
    int Start(const std::string& name, std::function<int()> routine, int priority = 90, int stackSize = 50000);
    int End();  // tells the routine to stop, but does not wait for it. Always returns 0
    bool isRunning() const;

private:
    int m_task = 0;
};

}  // namespace Utils
