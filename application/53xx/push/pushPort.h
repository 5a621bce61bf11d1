// The port to which pushes are posted. If the settings allow pushes, it is open while a user is logged in, except while
// the phone registers again. When the user leaves, all that has come by it and does not show yet is dropped.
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

    // Refuses connections from now on, and breaks off what `client` fetches. Any task may call it.
    void close();

    // Calls `act` unless the port is closed, and keeps it open meanwhile; so `act` must not wait for anything. False:
    // the port is closed, and nothing was done.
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

    CHTTPInterface client;  // only for the task that serves the port

private:
    const Descriptor m_listener;
    Mutex m_mutex;
    bool m_isOpen = true;
};

// Call it when a user has logged in. Opens the port PUSHPORT, if PUSHCAP allows a push and TPSLIST names a server. If
// the port cannot be opened, mostly since another program has it, the phone tries again later. Meanwhile the setting
// PUSHCAP reads "0000".
void openPushPort();
// Only for "tWBPush": if openPushPort() could not open the port, this tries again every ten seconds. Returns when
// to call it next.
Deadline tryAwaitedPushPort();
// Call it when the user leaves, or when the phone begins to register. It also makes "tSubscribe" forget its
// servers until the next login. Lower folders call websCloseListen() instead (pushListener.h).
void closePushPort();

// Closes the former port and opens this one, whatever the settings say. False: this port cannot be opened, and none is
// open now.
bool websOpenListen(int port);
std::shared_ptr<PushPort> currentPushPort();  // null: no port is open

inline constexpr auto TASK_WBPUSH = static_cast<TaskNumber>(24);  // other folders do not need this number
// To "tWBPush": it breaks off the connections of the former port, and serves currentPushPort().
inline constexpr MessageKind<> PUSH_PORT_CHANGED{1001};
