#include "manager/config/link/phoneHostName.h"

#include <algorithm>

#include "core/text/characterClass.h"
#include "platform/network/interface.h"
#include "platform/octets/hexDigits.h"

std::string phoneHostName() {
    uint8_t address[6];
    get_interface_mac(address);
    std::string name = "phone-" + hexDigits(address);
    std::ranges::transform(name, name.begin(), toAsciiLower);
    return name;
}
