#include "manager/config/link/phoneHostName.h"

#include "platform/network/interface.h"

std::string phoneHostName() {
    uint8_t address[6];
    get_interface_mac(address);
    std::string name = "phone-";
    for (const uint8_t byte : address) {
        constexpr char DIGITS[] = "0123456789abcdef";
        name += DIGITS[byte >> 4];
        name += DIGITS[byte & 15];
    }
    return name;
}
