#include "core/net/hostLookup.h"

#include <sys/socket.h>

#include "core/net/ipMode.h"
#include "core/net/ipv6Address.h"
#include "platform/network/nameResolver.h"
#include "platform/tasks/taskLib.h"

int DNS_IssueRequest(const std::string& name, std::string& address, Deadline deadline) {
    if (const auto ipv4 = parseIPv4(name)) {
        address = ipv4Text(*ipv4);
        return AF_INET;
    }
    if (parseIPv6(name)) {
        address = name;
        return AF_INET6;
    }
    const int mode = stackConfiguredTo;
    for (const int family : {AF_INET, AF_INET6}) {
        if (mode == (family == AF_INET ? IP_MODE_IPV6 : IP_MODE_IPV4))
            continue;
        const auto found = resolveName(name, family, earlier(deadline, 5s));
        if (found.empty())
            continue;
        address = found.front();
        return family;
    }
    return 0;
}
