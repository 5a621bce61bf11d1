#include "platform/vpn/vpnDaemon.h"

#include <sys/socket.h>

#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/network/localSocket.h"
#include "platform/programs/boardProgram.h"
#include "platform/programs/program.h"

namespace {

MachinePath socketPath() {
    return phonePath("/run/vpnd_socket");
}

// A pattern for the interface and all its VLANs, since the phone may move to another VLAN while the tunnel is up.
std::string hookedInterfaces() {
    return host().interface() + '+';
}

}  // namespace

ChildProgram launchVpnDaemon() {
    if (!host().ownsNetwork())
        return {};
    return ChildProgram({boardProgram("vpnd"), hookedInterfaces(), socketPath()});
}

void removeVpnHook() {
    if (host().ownsNetwork())
        runProgram({boardProgram("vpnd"), hookedInterfaces()});  // without a socket path, it only removes the rules
}

Descriptor connectVpnDaemon() {
    return connectLocalSocket(socketPath(), SOCK_STREAM);
}
