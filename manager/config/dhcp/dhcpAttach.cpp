#include "manager/config/dhcp/dhcpAttach.h"

std::unique_ptr<INetAttach> makeDhcpAttach() {
    return nullptr;
}
