// A task as an object: it is asked to end, and waited for, when the object goes: make it the last member.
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

    // Ends the thread of an earlier start first. 0, or -1 when there is none to start. The routine returns soon after
    // taskStopRequested() or a wait that answers -1.
    int Start(const std::string& name, std::function<int()> routine, int priority = 90, int stackSize = 50000);
    int End();  // asks the routine to return, and does not wait for it
    bool isRunning() const;

private:
    int m_task = 0;
};

}  // namespace Utils
