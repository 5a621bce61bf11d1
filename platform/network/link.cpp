#include "platform/network/link.h"

#include <linux/ethtool.h>
#include <linux/if_vlan.h>
#include <linux/sockios.h>
#include <net/if.h>
#include <sys/ioctl.h>

#include <cerrno>

#include "platform/host/host.h"
#include "platform/network/socket.h"

namespace {

ifreq requestFor(const std::string& interface) {
    ifreq request{};
    interface.copy(request.ifr_name, IFNAMSIZ - 1);
    return request;
}

bool changeVlan(vlan_ioctl_args& request) {
    const Descriptor socket = openSocket(AF_INET, SOCK_DGRAM);
    return socket && host().changeInterface(socket.get(), SIOCSIFVLAN, &request) == 0;
}

// IFF_RUNNING alone is not reliable: for up to a second after the interface was brought up, it is set even without a
// cable.
bool hasCarrier(const Descriptor& socket, ifreq& request) {
    if (ioctl(socket.get(), SIOCGIFFLAGS, &request) != 0 || !(request.ifr_flags & IFF_RUNNING))
        return false;
    ethtool_value link{.cmd = ETHTOOL_GLINK, .data = 0};
    request.ifr_data = reinterpret_cast<char*>(&link);
    return ioctl(socket.get(), SIOCETHTOOL, &request) != 0 || link.data != 0;
}

}  // namespace

LinkState linkState(const std::string& interface) {
    const Descriptor socket = openSocket(AF_INET, SOCK_DGRAM);
    ifreq request = requestFor(interface);
    if (!socket || !hasCarrier(socket, request))
        return {};
    ethtool_cmd settings{};
    settings.cmd = ETHTOOL_GSET;
    request.ifr_data = reinterpret_cast<char*>(&settings);
    if (ioctl(socket.get(), SIOCETHTOOL, &request) != 0)
        return {.up = true};
    const uint32_t speed = ethtool_cmd_speed(&settings);
    return {.up = true,
            .speed = speed == static_cast<uint32_t>(SPEED_UNKNOWN) ? 0 : static_cast<int>(speed),
            .fullDuplex = settings.duplex == DUPLEX_FULL};
}

bool setLinkSpeed(const std::string& interface, int speed, bool fullDuplex) {
    const Descriptor socket = openSocket(AF_INET, SOCK_DGRAM);
    ifreq request = requestFor(interface);
    ethtool_cmd settings{};
    settings.cmd = ETHTOOL_GSET;
    request.ifr_data = reinterpret_cast<char*>(&settings);
    if (!socket || ioctl(socket.get(), SIOCETHTOOL, &request) != 0)
        return false;
    settings.cmd = ETHTOOL_SSET;
    settings.autoneg = speed == 0 ? AUTONEG_ENABLE : AUTONEG_DISABLE;
    if (speed == 0) {
        settings.advertising = settings.supported;
    } else {
        ethtool_cmd_speed_set(&settings, speed);
        settings.duplex = fullDuplex ? DUPLEX_FULL : DUPLEX_HALF;
    }
    return host().changeInterface(socket.get(), SIOCETHTOOL, &request) == 0;
}

bool startInterface(const std::string& interface) {
    const Descriptor socket = openSocket(AF_INET, SOCK_DGRAM);
    ifreq request = requestFor(interface);
    if (!socket || ioctl(socket.get(), SIOCGIFFLAGS, &request) != 0)
        return false;
    if (request.ifr_flags & IFF_UP)
        return true;
    request.ifr_flags |= IFF_UP;
    return host().changeInterface(socket.get(), SIOCSIFFLAGS, &request) == 0;
}

bool allowIPv6(const std::string& interface, bool allowed) {
    return host().configure("/proc/sys/net/ipv6/conf/" + interface + "/disable_ipv6", allowed ? "0" : "1");
}

bool setIPv6Policy(const std::string& interface, const IPv6Policy& policy) {
    const std::string interfaceFolder = "/proc/sys/net/ipv6/conf/" + interface, icmpFolder = "/proc/sys/net/ipv6/icmp/";
    const auto configure = [](const std::string& path, bool on) { return host().configure(path, on ? "1" : "0"); };
    const bool ignoresGroups = policy.pingReplies < IPv6Policy::TO_GROUPS_TOO;
    return configure(icmpFolder + "echo_ignore_all", policy.pingReplies == IPv6Policy::NONE) &
           configure(icmpFolder + "echo_ignore_multicast", ignoresGroups) &
           configure(icmpFolder + "echo_ignore_anycast", ignoresGroups) &
           configure(interfaceFolder + "/accept_redirects", policy.followsRedirects) &
           configure(interfaceFolder + "/drop_unsolicited_na", !policy.acceptsUnsolicitedAdvertisements);
}

std::string openVlanInterface(const std::string& interface, int vlan) {
    vlan_ioctl_args request{};
    request.cmd = ADD_VLAN_CMD;
    interface.copy(request.device1, sizeof request.device1 - 1);
    request.u.VID = vlan;
    const std::string name = interface + "." + std::to_string(vlan);
    const bool exists = if_nametoindex(name.c_str()) != 0;  // from a previous run of the phone
    return (exists || changeVlan(request)) && startInterface(name) ? name : std::string();
}

void closeVlanInterface(const std::string& vlanInterface) {
    vlan_ioctl_args request{};
    request.cmd = DEL_VLAN_CMD;
    vlanInterface.copy(request.device1, sizeof request.device1 - 1);
    changeVlan(request);
}
