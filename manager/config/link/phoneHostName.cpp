/*
 * Drops the colons from the stored MAC address, lowers its letters and puts a fixed prefix before
 * it.
 */
#include "manager/config/link/phoneHostName.h"

#include <algorithm>

#include "core/text/characterClass.h"
#include "manager/data/setting.h"

std::string phoneHostName() {
    std::string address = setting<eDATA_MACADDR>();
    std::erase(address, ':');
    std::ranges::transform(address, address.begin(), toAsciiLower);
    return "phone-" + address;
}
