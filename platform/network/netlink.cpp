#include "platform/network/netlink.h"

#include <linux/netlink.h>
#include <sys/socket.h>

#include <cerrno>
#include <cstring>

#include "platform/files/descriptor.h"

int sendNetlink(std::span<const uint8_t> message) {
    const Descriptor kernel(socket(AF_NETLINK, SOCK_RAW | SOCK_CLOEXEC, NETLINK_ROUTE));
    if (!kernel || send(kernel.get(), message.data(), message.size(), 0) < 0)
        return -1;
    alignas(nlmsghdr) uint8_t answer[1024];
    const ssize_t length = recv(kernel.get(), answer, sizeof answer, 0);
    nlmsghdr header;
    nlmsgerr result;
    if (length < static_cast<ssize_t>(sizeof header + sizeof result.error))
        return -1;
    std::memcpy(&header, answer, sizeof header);
    std::memcpy(&result.error, answer + sizeof header, sizeof result.error);
    if (header.nlmsg_type != NLMSG_ERROR || result.error == 0)
        return 0;
    errno = -result.error;
    return -1;
}
