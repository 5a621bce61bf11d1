// The messages between the phone and a button module, and their acknowledgements.
//
//     type, command, length, payload..., checksum
//
// The length has two octets for commands from 0x80 on. The highest bit of the type is a toggle: it changes with every
// new message, so that the receiver detects a retransmitted one.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/octets/octetReader.h"

constexpr uint8_t MODULE_TOGGLE = 0x80;

struct ModuleMessage {
    uint8_t type = 0;  // without the toggle
    uint8_t command = 0;
    std::vector<uint8_t> payload;
};
std::vector<uint8_t> encodeModuleMessage(const ModuleMessage& message, uint8_t toggle);  // 0 or MODULE_TOGGLE
std::optional<ModuleMessage> readModuleMessage(OctetView octets);  // std::nullopt if the message is malformed

// Two octets: the second is the complement of the first.
struct ModuleAck {
    enum Code : uint8_t {
        ack = 0x7C,       // the message has arrived; after a busyPoll, the module is ready again
        nak = 0x7D,       // the message was malformed
        busy = 0x7E,      // the module is busy, and has dropped the message
        busyPoll = 0x7F,  // the phone asks whether the module is still busy
    };
    Code code = ack;
    uint8_t toggle = 0;  // 0 or MODULE_TOGGLE, as in the confirmed message; in a busyPoll it changes each time
};
std::vector<uint8_t> encodeModuleAck(const ModuleAck& ack);
std::optional<ModuleAck> readModuleAck(OctetView octets);

// --- Type 1: the module itself ---
enum ModuleCommand : uint8_t {
    CLEAR_LAMPS = 1,     // with the payload 1; the payload 0 restarts the module
    QUERY = 2,           // the payload is a ModuleProperty
    QUERY_RESPONSE = 3,  // from the module, in response to QUERY
    SET_POWER = 5,       // 1: on; 0: off
    TEST_DISPLAY = 8,    // 1: shows a test picture; 0: shows the keys again
};
enum ModuleProperty : uint8_t { PROPERTY_VERSION = 2, PROPERTY_POWER = 4, PROPERTY_NAME = 5 };

// --- Type 2: what the module shows. A new module first needs all messages that are marked as set-up ---
enum DisplayCommand : uint8_t {
    SHOW_DISPLAY = 2,  // set-up, with the payload 3
    FLASH_KEY = 4,     // starts or stops the flashing of a key's icon
    STORE_ICON = 5,    // stores the image for an icon number in the module
    SHOW_ICON = 6,     // shows the stored icon with this number next to a key
    SET_CONTRAST = 7,
    REPORT_VALUE = 9,     // from the module; the phone ignores it
    SET_LIGHT = 10,       // 0 (dark) to 4
    SET_UP_DISPLAY = 11,  // set-up, with the payload 2
    SET_UP_LABELS = 12,   // set-up, with the payload 3
    // Set-up, and for ModuleKind::standard after each SHOW_LABEL: the round left edge of the labels.
    SET_EDGE_MASK = 13,
    SET_KIND = 14,          // set-up, with the payload {2, 1} for an rvk12, {1, 1} for the other kinds
    SET_SELECT_LAMPS = 16,  // the second lamp of each key, or the only one
    TEST_LAMPS = 17,        // prepares a lamp test with SET_SELECT_LAMPS and SET_STATUS_LAMPS
    SET_STATUS_LAMPS = 18,  // the first lamp of each key, if there are two
    KEY_PRESS = 32,         // from the module
    SHOW_LABEL = 0x81,      // the image of a key's label
};
constexpr uint8_t TO_MODULE = 1, TO_DISPLAY = 2;  // ModuleMessage::type

// Return what the module has answered to QUERY, or std::nullopt if this is another message.
std::optional<int> readModulePower(const ModuleMessage& answer);  // the maximum, in units of 10 mW; 0 if unknown
std::optional<std::string> readModuleName(const ModuleMessage& answer);
std::optional<std::string> readModuleVersion(const ModuleMessage& answer);
