// The interface through which the phone gets its addresses: from the machine on which it runs as a guest
// (adoptAttach.h), or from the network (clientAttach.h).
#pragma once

#include <functional>
#include <optional>

#include "core/net/ipMode.h"
#include "manager/config/dhcp/netLease.h"

enum class NetEvent {
    Leased,     // the phone has an address, or its lease has changed
    Lost,       // the phone no longer has an address, also after release()
    Duplicate,  // another device is using an address that the phone should use
};

// An attachment only handles the network. Its listener stores the leases in the settings and notifies the other tasks.
class INetAttach {
public:
    // Called with the current lease for each event, in the task that calls acquire or release, or in one of the
    // attachment's own tasks.
    using Listener = std::function<void(NetEvent, const NetLease&)>;

    virtual ~INetAttach() = default;

    // Starts to request addresses; does not block. Until release() the attachment renews the lease, and asks again
    // after a loss of the link; but a guest's lease does not change. Does nothing if the attachment already has or is
    // requesting an address. Returns false if the interface cannot be used, or if the machine of a guest has no
    // address.
    virtual bool acquire(Listener listener) = 0;

    // Releases the addresses of these IP versions, and requests no new ones. Blocks until that is done. A guest always
    // releases both versions.
    virtual void release(IpMode versions) = 0;

    // Returns std::nullopt if the phone has no address. If the phone uses IPv4 and IPv6, the first address may be
    // returned up to five seconds late, to wait for the other. The listener gets each lease before it is returned here.
    virtual std::optional<NetLease> lease() const = 0;
};
