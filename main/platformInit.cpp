/*
 * Sets up the basics of the board from its EEPROM: the model, the backlight and the printed
 * identity. The function that prints the identity at startup is also registered with the dumper,
 * so a later dump reads the entries again and has the same layout. The watching task runs on its
 * own afterwards and shares no state with the rest.
 */
#include "main/platformInit.h"

#include <array>
#include <cstdio>
#include <cstdlib>

#include "core/debug/dumper.h"
#include "core/log/eventLog.h"
#include "core/product/modelType.h"
#include "platform/board/board.h"
#include "platform/tasks/taskLib.h"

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

// This task has the lowest priority, so it runs late if other tasks have kept the CPU busy.
int tWdog() {
    constexpr auto PERIOD = 10s;
    // The deadline is a point in time, set anew in each round, so one late wake-up does not count
    // against the next. Waking 13 seconds after it was set is 3 seconds late and ignored; waking
    // after 25 seconds is 15 seconds late and logged. The loop ends when taskDelay() fails.
    for (Deadline due = PERIOD; taskDelay(due) == 0; due = PERIOD) {
        const auto late = Deadline::Clock::now() - due.time();
        if (late >= PERIOD)
            logFailure("tWdog was kept from running for %d seconds", static_cast<int>(late / 1s));
    }
    return 0;
}

}  // namespace

void platformInit() {
    constexpr int WATCH_PRIORITY = 254;
    initPhoneModelType();
    // std::atoi() reports no errors: text that does not begin with a number gives level 0.
    GpioSetLcdBacklight(std::atoi(entryText(EEPROM_BACKLIGHT).c_str()));
    printIdentity(stdout);
    CDumper::registerApp("EEProm", printIdentity);
    taskSpawn("tWdog", WATCH_PRIORITY, 0, 0, tWdog);
}
