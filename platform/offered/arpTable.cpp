#include "platform/offered/arpTable.h"

#include <net/if_arp.h>
#include <sys/ioctl.h>

#include <algorithm>

#include "platform/network/interface.h"
#include "platform/network/socket.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/taskLib.h"

namespace {

bool lookUp(int socket, const SocketAddress& neighbour, MacAddress& hardware) {
    arpreq entry{};
    entry.arp_pa = *neighbour.data();
    networkInterfaceName().copy(entry.arp_dev, sizeof entry.arp_dev - 1);
    if (ioctl(socket, SIOCGARP, &entry) != 0 || !(entry.arp_flags & ATF_COM))
        return false;
    std::copy_n(entry.arp_ha.sa_data, hardware.size(), hardware.begin());
    return true;
}

}  // namespace

int arpResolve(const std::string& address, MacAddress& hardware, int tries, std::chrono::milliseconds timeout) {
    constexpr uint16_t DISCARD_PORT = 9;
    const auto neighbour = SocketAddress::of(address, DISCARD_PORT);
    const Descriptor socket = openSocket(AF_INET, SOCK_DGRAM);
    if (!neighbour || neighbour->family() != AF_INET || !socket)
        return -1;
    Deadline nextTry = NO_WAIT;
    while (!lookUp(socket.get(), *neighbour, hardware)) {
        if (nextTry.passed()) {
            if (tries-- <= 0)
                return -1;
            // The kernel sends an ARP request, since it now has a packet for that address.
            sendto(socket.get(), nullptr, 0, MSG_DONTROUTE, neighbour->data(), neighbour->size());
            nextTry = Deadline::in(timeout);
        }
        if (taskDelay(10ms) != 0)
            return -1;
    }
    return 0;
}
