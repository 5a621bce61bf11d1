// One way for the phone to get its addresses: from the machine it is a guest on, or as a client of the network.
#pragma once

#include <functional>
#include <optional>

#include "core/net/ipMode.h"
#include "manager/config/dhcp/netLease.h"

enum class NetEvent {
    Leased,     // there is an address, or something about it is new
    Lost,       // there is none any more
    Duplicate,  // somebody else uses an address that was meant for the phone
};

// An attachment only knows the network. Its listener stores every lease in the settings and tells the other tasks.
class INetAttach {
public:
    // Called by the task that acquires or releases, or by one of the attachment, with what the phone has now.
    using Listener = std::function<void(NetEvent, const NetLease&)>;

    virtual ~INetAttach() = default;

    // Begins to ask for addresses and returns without waiting for them. The attachment goes on by itself until
    // release(): it renews the lease, and asks again after the link was down. Asking twice changes nothing. False when
    // there will be none, because the interface is missing.
    virtual bool acquire(Listener listener) = 0;

    // Gives the addresses of these versions of IP back and asks for no others. Returns once that is done.
    virtual void release(IpMode versions) = 0;

    // None while there is no address to go on with. The listener has been told of it before.
    virtual std::optional<NetLease> lease() const = 0;
};
