// One way for the phone to get its address: from the machine it is a guest on, from its settings, or from a server.
#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "manager/config/dhcp/netLease.h"

enum class NetEvent {
    Leased,     // lease() has an address, or a new one
    Lost,       // lease() has none any more
    Duplicate,  // somebody else uses the address
};

// Boot makes one by makeNetAttach() and keeps it until the phone restarts. It listens, stores every lease in the
// settings and tells the other tasks; an attachment only knows the network.
class INetAttach {
public:
    // Called without any lock, by the task that acquires or by one of the attachment.
    using Listener = std::function<void(NetEvent)>;

    virtual ~INetAttach() = default;

    // Begins to ask for an address and returns without waiting for it. The attachment goes on by itself until
    // release(): it renews the lease, and asks again after the link was down. Asking twice changes nothing. False when
    // there will be none, because the interface or a program is missing.
    virtual bool acquire(Listener listener) = 0;

    // Gives the address back and forgets it. No event follows.
    virtual void release() = 0;

    virtual std::optional<NetLease> lease() const = 0;  // none while there is no address
};

// The way that the machine and the settings ask for.
std::unique_ptr<INetAttach> makeNetAttach();
