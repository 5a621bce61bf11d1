// A task as an object. The destructor asks the task to end, and waits until it has. So make it the last member of a
// class: the other members then exist as long as the task.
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

    // Starts the routine. If an earlier one still runs, asks it to end, and waits until it has. 0: done. -1: it could
    // not be started. The routine must return soon when taskStopRequested() is true. Its result means nothing.
    // Priorities go from 0, the most urgent, to 255. The stack size is ignored.
    int Start(const std::string& name, std::function<int()> routine, int priority = 90, int stackSize = 50000);
    int End();  // asks the routine to return, and does not wait until it has. Always 0
    bool isRunning() const;

private:
    int m_task = 0;
};

}  // namespace Utils
