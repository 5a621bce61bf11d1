/*
 * The order decides: off the board it is AdoptAttach whatever the settings say, and DHCP is used
 * only if no static set-up exists.
 */
#include "manager/config/INetAttach.h"
#include "manager/config/network/adoptAttach.h"
#include "manager/config/network/dhcpAttach.h"
#include "manager/config/network/staticAttach.h"
#include "platform/host.h"

std::unique_ptr<INetAttach> makeNetAttach() {
    if (!hostIsBoard())
        return std::make_unique<AdoptAttach>();
    if (StaticAttach::isSetUp())
        return std::make_unique<StaticAttach>();
    return std::make_unique<DhcpAttach>();
}
