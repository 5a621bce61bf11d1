// How the phone gets its addresses: from the machine that it runs on as a guest (adoptAttach.h), or from the network
// (clientAttach.h).
#pragma once

#include <functional>
#include <optional>

#include "core/net/ipMode.h"
#include "manager/config/dhcp/netLease.h"

enum class NetEvent {
    Leased,     // the phone has an address, or something about its lease has changed
    Lost,       // the phone has no address any more, also after release()
    Duplicate,  // another device uses an address that was meant for the phone
};

// An attachment only deals with the network. Its listener stores the leases in the settings and tells the other tasks.
class INetAttach {
public:
    // Gets the present lease with each event. It runs in the task that calls acquire or release, or in one of the
    // attachment's own.
    using Listener = std::function<void(NetEvent, const NetLease&)>;

    virtual ~INetAttach() = default;

    // Begins to ask for addresses, and does not wait for them. Until release() the attachment renews the lease, and
    // asks again after the link was down; but a guest's lease stays as it is. While the attachment has or seeks an
    // address of either version of IP, a further call changes nothing. False: there will be no address, since the
    // interface cannot be used, or the guest's machine has no address itself.
    virtual bool acquire(Listener listener) = 0;

    // Gives up the addresses of these versions of IP, and asks for no new ones. Waits until that is done. A guest
    // always gives up both.
    virtual void release(IpMode versions) = 0;

    // None while the phone has no address. If the phone uses IPv4 and IPv6, one address alone may appear here up to
    // five seconds late. The listener gets each lease before it appears here.
    virtual std::optional<NetLease> lease() const = 0;
};
