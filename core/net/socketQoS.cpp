#include "core/net/socketQoS.h"

#include <netinet/in.h>
#include <sys/socket.h>

#include "platform/console/console.h"
#include "platform/network/interface.h"
#include "platform/network/socket.h"

namespace {

int setOption(int socket, int level, int option, int value) {
    if (setSocketOption(socket, level, option, value))
        return 0;
    printLine("%ssetSocketQoS: Failed to set IP TOS: %d", level == IPPROTO_IPV6 ? "**** " : "", value);
    return -1;
}

}  // namespace

int setTypeOfService(int socket, int typeOfService) {
    if (const auto local = localAddressOf(socket); !local || local->family() == AF_INET)
        return setOption(socket, IPPROTO_IP, IP_TOS, typeOfService);
    setSocketOption(socket, IPPROTO_IP, IP_TOS, typeOfService);  // for the IPv4 packets of an IPv6 socket
    return setOption(socket, IPPROTO_IPV6, IPV6_TCLASS, typeOfService);
}

int setSocketQoS(int socket, int priority, int typeOfService) {
    if (socket < 0)
        return -1;
    int result = setTypeOfService(socket, typeOfService);
    if (!framesAreTagged() || !networkInterfaceIsVlan())
        return result;
    if (setsockopt(socket, SOL_SOCKET, SO_PRIORITY, &priority, sizeof priority) != 0) {
        printLine("Fail setSocketQoS() value  %d", priority);
        result = -1;
    }
    if (mapVlanPriority(socket, priority) == 0)
        return result;
    printLine(" setSocketQoS() ioctl fail ");
    return -1;
}
