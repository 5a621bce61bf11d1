// The receiving end of a task: its loop, which answers SYSTEM_INIT, GREETING and SHUTDOWN and hands on the rest.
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
    using Taker = std::function<bool(const TaskMessage&)>;

    // What is a task's own. Only `take` must be given.
    struct Handlers {
        std::function<void()> initialise;       // at the first SYSTEM_INIT, before boot hears that the task is ready
        Taker take;                             // false: no such message is known, which is logged
        std::function<Deadline()> doWhatIsDue;  // before every wait; answers when that must end at the latest
        std::function<std::vector<int>()> descriptors;  // before every wait: what is watched beside the queue
        std::function<void(int descriptor)> read;       // one of them is readable; takes turns with the messages
        bool deafUntilInitialised = false;  // earlier messages are dropped without a word, and nothing is due
        bool takesGreetings = false;        // for the one who greets: what comes back is not answered again
    };

    explicit Inbox(TaskNumber task) : m_queue(getTaskMsgQId(task)) {}
    int queue() const { return m_queue; }

    // Returns when the task is to end: 0, or -1 when its queue has failed, which is logged.
    int serve(const Handlers& handlers);

    // For a handler: offers all that is in the queue at once. What is not taken keeps its turn.
    void takeOutOfTurn(const Taker& take);

    // For a task whose queue ends with it.
    void deleteQueue(const char* taskName) const;

private:
    std::optional<TaskMessage> next(const Deadline& deadline);
    void readDescriptors(const Handlers& handlers, const Deadline& deadline);
    void dispatch(const TaskMessage& message, const Handlers& handlers);
    bool listens(const Handlers& handlers) const { return m_initialised || !handlers.deafUntilInitialised; }

    const int m_queue;
    bool m_initialised = false;
    size_t m_reads = 0;
    std::deque<TaskMessage> m_passedOver;
};
