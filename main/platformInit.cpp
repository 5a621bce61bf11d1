#include "main/platformInit.h"

#include <array>
#include <cstdio>
#include <cstdlib>

#include "core/debug/CDumper.h"
#include "core/modelType.h"
#include "platform/board.h"

namespace {

std::string entryText(int entry) {
    std::array<char, 64> text{};
    return EepromGetEntry(entry, text) == 0 ? text.data() : "";
}

void printIdentity(FILE* file) {
    constexpr struct {
        const char* name;
        int entry;
    } IDENTITY[] = {
        {"MAC address", EEPROM_MAC_ADDRESS},           {"Phone serial number", EEPROM_PHONE_SERIAL},
        {"Board serial number", EEPROM_BOARD_SERIAL},  {"Phone comcode", EEPROM_PHONE_COMCODE},
        {"Board comcode", EEPROM_BOARD_COMCODE},       {"Model", EEPROM_MODEL},
        {"Hardware version", EEPROM_HARDWARE_VERSION},
    };
    for (const auto& [name, entry] : IDENTITY)
        std::fprintf(file, "%s: %s\n", name, entryText(entry).c_str());
}

}  // namespace

void platformInit() {
    initPhoneModelType();
    GpioSetLcdBacklight(std::atoi(entryText(EEPROM_BACKLIGHT).c_str()));
    printIdentity(stdout);
    CDumper::registerApp("EEProm", printIdentity);
}
