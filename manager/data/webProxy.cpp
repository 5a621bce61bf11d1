#include "manager/data/webProxy.h"

#include "manager/data/setting.h"

std::string webProxy() {
    const std::string host = setting<eDATA_WMLPROXY>();
    if (host.empty())
        return {};
    const bool isIPv6 = host.find(':') != std::string::npos && !host.starts_with('[');
    return (isIPv6 ? '[' + host + ']' : host) + ':' + std::to_string(setting<eDATA_WMLPORT>());
}
