// What phone and module say to each other, and how they confirm it.
//
//     type, command, length, payload..., checksum
//
// The length has two octets for commands from 0x80 on. The first bit of the type is a toggle that changes with every
// new message, by which a repeated one is known.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/octets/octetReader.h"

constexpr uint8_t MODULE_TOGGLE = 0x80;

struct ModuleMessage {
    uint8_t type = 0;
    uint8_t command = 0;
    std::vector<uint8_t> payload;
};
std::vector<uint8_t> encodeModuleMessage(const ModuleMessage& message, uint8_t toggle);
std::optional<ModuleMessage> readModuleMessage(OctetView octets);  // nothing for a damaged one

// Two octets, the second the complement of the first.
struct ModuleReceipt {
    enum Code : uint8_t {
        ack = 0x7C,
        nak = 0x7D,       // damaged
        busy = 0x7E,      // not now, and the message is lost
        busyPoll = 0x7F,  // from the phone: and now?
    };
    Code code = ack;
    uint8_t toggle = 0;
};
std::vector<uint8_t> encodeModuleReceipt(const ModuleReceipt& receipt);
std::optional<ModuleReceipt> readModuleReceipt(OctetView octets);

// --- Type 1: the module itself ---
enum ModuleCommand : uint8_t {
    CLEAR_LAMPS = 1,  // with 0 it restarts
    ASK = 2,          // for a ModuleFact
    ANSWER = 3,
    SET_POWER = 5,
    TEST_DISPLAY = 8,
};
enum ModuleFact : uint8_t { FACT_VERSION = 2, FACT_POWER = 4, FACT_NAME = 5 };

// --- Type 2: what it shows ---
enum DisplayCommand : uint8_t {
    SHOW_DISPLAY = 2,
    FLASH_KEY = 4,
    STORE_ICON = 5,
    SHOW_ICON = 6,
    SET_CONTRAST = 7,
    REPORT_VALUE = 9,  // from the module
    SET_LIGHT = 10,    // 0 dark to 4
    SET_UP_DISPLAY = 11,
    SET_UP_LABELS = 12,
    SET_EDGE_MASK = 13,
    SET_KIND = 14,
    SET_SELECT_LAMPS = 16,  // on a module with one lamp a key it is that one
    TEST_LAMPS = 17,
    SET_STATUS_LAMPS = 18,
    KEY_PRESS = 32,  // from the module
    SHOW_LABEL = 0x81,
};
constexpr uint8_t TO_MODULE = 1, TO_DISPLAY = 2;

// The answers to ASK.
std::optional<int> readModulePower(
    const ModuleMessage& answer);  // the most that it needs, in 10 mW; 0: it does not say
std::optional<std::string> readModuleName(const ModuleMessage& answer);
std::optional<std::string> readModuleVersion(const ModuleMessage& answer);
