#include "platform/vpn/vpnDaemon.h"

#include <sys/socket.h>

#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/network/interface.h"
#include "platform/network/localSocket.h"
#include "platform/programs/boardProgram.h"
#include "platform/programs/program.h"

namespace {

MachinePath socketPath() {
    return phonePath("/run/vpnd_socket");
}

}  // namespace

ChildProgram launchVpnDaemon() {
    if (!host().ownsNetwork())
        return {};
    return ChildProgram({boardProgram("vpnd"), networkInterfaceName(), socketPath()});
}

void removeVpnHook() {
    if (host().ownsNetwork())
        runProgram({boardProgram("vpnd"), networkInterfaceName()});
}

Descriptor connectVpnDaemon() {
    return connectLocalSocket(socketPath(), SOCK_STREAM);
}
