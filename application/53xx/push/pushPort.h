// The port on which pushes come. It is open while a user is logged in, and what has come by it is dropped once he
// leaves.
#pragma once

#include <memory>
#include <mutex>

#include "core/messages/messageKind.h"
#include "core/messages/taskNumbers.h"
#include "manager/provisioning/http/httpInterface.h"
#include "platform/files/descriptor.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/mutex.h"

class PushPort {
public:
    explicit PushPort(Descriptor listener) : m_listener(std::move(listener)) {}

    int descriptor() const { return m_listener.get(); }

    // Refuses connections at once, and ends what is being fetched. Any task may.
    void close();

    // False, and nothing is done, once it is closed. For what takes no time.
    template <typename Act>
    bool whileOpen(Act act) {
        const std::lock_guard lock(m_mutex);
        if (m_isOpen)
            act();
        return m_isOpen;
    }

    bool isOpen() {
        return whileOpen([] {});
    }

    CHTTPInterface client;  // of the task that serves the port

private:
    const Descriptor m_listener;
    Mutex m_mutex;
    bool m_isOpen = true;
};

// The one of the settings, for the user who has logged in, if they allow pushes. While somebody else has it PUSHCAP
// says that nothing can be pushed.
void openPushPort();
Deadline tryAwaitedPushPort();  // for "tWBPush": it may be free by now. Answers when to call again
void closePushPort();           // for others it is the question websCloseListen

bool websOpenListen(int port);                // in place of the one before. False: it cannot be had
std::shared_ptr<PushPort> currentPushPort();  // null: none is open

inline constexpr auto TASK_WBPUSH = static_cast<TaskNumber>(24);  // outside of this folder nobody sends to it
// To "tWBPush": another port is open, or none.
inline constexpr MessageKind<> PUSH_PORT_CHANGED{1001};
