// The loop of a task, which waits for messages and hands them to the task's own functions. It answers SYSTEM_INIT,
// WATCHDOG_PING and SHUTDOWN by itself.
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

    // The functions of the task. Only `handle` must be given.
    struct Handlers {
        // Called once, at the first SYSTEM_INIT. With TaskRow::isAwaited, boot waits for it, five seconds at most.
        std::function<void()> initialise;
        // Called for each message. It returns false when the task does not know the message; the log then says so.
        Handler handle;
        // Called before each wait for a message. It returns when it must be called again at the latest.
        std::function<Deadline()> runTimers;
        // Called before each wait. It returns file descriptors, for example of sockets; `read` is called when one of
        // them has something to read.
        std::function<std::vector<int>()> descriptors;
        std::function<void(int descriptor)> read;
        // Until SYSTEM_INIT, calls none of the functions above, and drops the messages for `handle`.
        bool requiresInit = false;
        // WATCHDOG_PING goes to `handle`, and is not answered: for the task that sends these messages.
        bool handlesPings = false;
    };

    explicit Inbox(TaskNumber task) : m_queue(getTaskMsgQId(task)) {}  // the task must have its queue already
    int queue() const { return m_queue; }

    // Runs the loop. It returns only when the task must end: 0, or -1 when its queue has failed, which the log tells.
    int serve(const Handlers& handlers);

    // Lets a handler deal with the waiting messages at once: all go to `handle`, even SHUTDOWN. Those for which
    // `handle` returns false stay for serve(), in their order, and do not go to `handle` again in a further call.
    void dispatchPending(const Handler& handle);

    // Call it after serve() when the queue is of no use without the task.
    void deleteQueue(const char* taskName) const;

private:
    std::optional<TaskMessage> next(const Deadline& deadline);
    void readDescriptors(const Handlers& handlers, const Deadline& deadline);
    void dispatch(const TaskMessage& message, const Handlers& handlers);
    bool listens(const Handlers& handlers) const { return m_initialised || !handlers.requiresInit; }

    const int m_queue;
    bool m_initialised = false;
    size_t m_reads = 0;                    // decides whose turn it is when several descriptors can be read
    std::deque<TaskMessage> m_passedOver;  // messages that dispatchPending has left for later
};
