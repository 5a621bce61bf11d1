// The HTTP port for pushes. If the settings allow pushes, it is open while a user is logged in, except while the phone
// registers again. When the user logs off, all pushes that are not displayed yet are discarded.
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

    // Refuses further connections, and cancels the requests of `httpClient`. Thread-safe.
    void close();

    // Calls `act` if the port is open, and prevents it from being closed in the meantime, so `act` must not block.
    // Returns whether the port is open.
    template <typename Act>
    bool runIfOpen(Act act) {
        const std::lock_guard lock(m_mutex);
        if (m_isOpen)
            act();
        return m_isOpen;
    }

    bool isOpen() {
        return runIfOpen([] {});
    }

    CHTTPInterface httpClient;  // fetches the content of pushes. Only for "tWBPush"

private:
    const Descriptor m_listener;
    Mutex m_mutex;
    bool m_isOpen = true;
};

// Call when a user has logged in. Opens the port PUSHPORT if PUSHCAP allows pushes and TPSLIST contains a server. If
// the port cannot be opened, usually because another program uses it, the phone retries later, and PUSHCAP is "0000"
// until it succeeds.
void openPushPort();
// Only for "tWBPush": retries every ten seconds if openPushPort() has failed. Returns when to call it next.
Deadline retryPushPort();
// Call when the user logs off, or when the phone starts to register. Also stops "tSubscribe" until the next login.
// Lower folders call websCloseListen() instead (pushListener.h).
void closePushPort();

// Closes the previous port, and opens this one regardless of the settings. On failure returns false, and no port is
// open.
bool websOpenListen(int port);
std::shared_ptr<PushPort> currentPushPort();  // returns nullptr if no port is open

inline constexpr auto TASK_WBPUSH = static_cast<TaskNumber>(24);  // private to this folder
// To "tWBPush": closes the connections of the previous port, and serves currentPushPort().
inline constexpr MessageKind<> PUSH_PORT_CHANGED{1001};
