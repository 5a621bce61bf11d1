// The message loop of a task. It handles SYSTEM_INIT, WATCHDOG_PING and SHUTDOWN itself, and passes all other messages
// to the task's handlers.
//
//     int tPhone() { return Inbox(TASK_PHONE).serve({.handle = handle}); }
#pragma once

#include <deque>
#include <functional>
#include <vector>

#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/everyTask.h"
#include "platform/tasks/deadline.h"

class Inbox {
public:
    using Handler = std::function<bool(const TaskMessage&)>;

    // The task's callbacks. Only `handle` is required.
    struct Handlers {
        // Called once, on the first SYSTEM_INIT. If TaskRow::isAwaited is set, boot waits for it, five seconds at most.
        std::function<void()> initialise;
        // Called for each message. Returns false if the task does not know the message, which is then logged.
        Handler handle;
        // Called before each wait for a message. Returns the deadline for its next call.
        std::function<Deadline()> runTimers;
        // Called before each wait. Returns the file descriptors to watch, for example sockets; `read` is called when
        // one of them is readable.
        std::function<std::vector<int>()> descriptors;
        std::function<void(int descriptor)> read;
        // Calls none of the functions above before SYSTEM_INIT, and drops the messages for `handle` until then.
        bool requiresInit = false;
        // Passes WATCHDOG_PING to `handle` instead of replying to it. For the task that sends the pings.
        bool handlesPings = false;
    };

    explicit Inbox(TaskNumber task) : m_queue(getTaskMsgQId(task)) {}  // the task's queue must exist
    int queue() const { return m_queue; }

    // Runs until the task has been told to stop, and returns 0. Returns -1 if the queue has failed, which is logged.
    int serve(const Handlers& handlers);

    // Passes all queued messages to `handle` at once, even SHUTDOWN. Those for which it returns false are kept for
    // serve(), in their order; later calls do not pass them to `handle` again.
    void dispatchPending(const Handler& handle);

    // Call after serve() if the queue is of no use without the task.
    void deleteQueue(const char* taskName) const;

private:
    std::optional<TaskMessage> next(const Deadline& deadline);
    void readDescriptors(const Handlers& handlers, const Deadline& deadline);
    void dispatch(const TaskMessage& message, const Handlers& handlers);
    bool listens(const Handlers& handlers) const { return m_initialised || !handlers.requiresInit; }

    const int m_queue;
    bool m_initialised = false;
    size_t m_reads = 0;                  // round robin over the readable descriptors
    std::deque<TaskMessage> m_deferred;  // kept by dispatchPending() for serve()
};
