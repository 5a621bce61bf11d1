/*
 * Converts between numbers and the octets of data attributes.
 */
#include "manager/vpn/ike/message/isakmpMessage.h"

#include "platform/octets/octetWriter.h"

DataAttribute DataAttribute::ofBasic(uint16_t type, uint16_t number) {
    return {type, true, OctetWriter().u16(number).take()};
}

DataAttribute DataAttribute::ofNumber(uint16_t type, uint32_t number) {
    // 28800 becomes a basic attribute, but 86400 exceeds 65535 and takes four octets.
    if (number <= UINT16_MAX)
        return ofBasic(type, static_cast<uint16_t>(number));
    return {type, false, OctetWriter().u32(number).take()};
}

// A result of 0 can also mean a value of unexpected length.
uint32_t DataAttribute::number() const {
    return value.size() == 2 || value.size() == 4 ? static_cast<uint32_t>(OctetReader(value).number(value.size())) : 0;
}
