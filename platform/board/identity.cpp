#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <mutex>

#include "platform/board/board.h"
#include "platform/board/upgrade.h"
#include "platform/console/console.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/mutex.h"

namespace {

using Entries = std::map<int, std::string>;

Mutex fileMutex;

constexpr size_t MODEL_DIGITS = 4;  // EEPROM_MODEL does not have the letter in "5311G"
struct Model {
    const char* name;
    HardwareModel type;
};
constexpr Model MODELS[] = {{"5341", HARDWARE_5341},       {"5321", HARDWARE_5321},        {"5311", HARDWARE_5311},
                            {"5311G", HARDWARE_5311_GREY}, {"5311L", HARDWARE_5311_LATER}, {"5308", HARDWARE_5308}};

const Model& model() {
    static const Model& chosen = []() -> const Model& {
        const Model& fallback = MODELS[0];
        const char* name = std::getenv("PHONE_MODEL");
        if (!name || !*name)
            return fallback;
        for (const Model& candidate : MODELS)
            if (std::string(name) == candidate.name)
                return candidate;
        printLine("PHONE_MODEL=%s is none of 5308, 5311, 5311G, 5311L, 5321, 5341: starting as %s", name,
                  fallback.name);
        return fallback;
    }();
    return chosen;
}

// Hashes the path of the phone's root, so that each phone on this machine has its own MAC address and serial number.
uint32_t numberOfThisPhone() {
    uint32_t hash = 2166136261;
    for (const unsigned char c : phonePath("/"))
        hash = (hash ^ c) * 16777619;
    return hash;
}

std::string formatted(const char* format, uint32_t a, uint32_t b = 0, uint32_t c = 0, uint32_t d = 0) {
    char text[33];
    std::snprintf(text, sizeof text, format, a, b, c, d);
    return text;
}

Entries defaultEntries() {
    const uint32_t n = numberOfThisPhone();
    return {
        {EEPROM_MUTE_ENABLED, "0"},
        {106, "0"},
        {EEPROM_DISPLAY_GLASS, "0"},
        // Locally administered, since no manufacturer has assigned it.
        {EEPROM_MAC_ADDRESS, formatted("02:00:%02x:%02x:%02x:%02x", n >> 24, n >> 16 & 255, n >> 8 & 255, n & 255)},
        {EEPROM_PHONE_SERIAL, formatted("DESK%08X", n)},
        {EEPROM_BOARD_SERIAL, formatted("BOARD%08X", n)},
        {EEPROM_PHONE_COMCODE, "700000000"},
        {EEPROM_BOARD_COMCODE, "700000001"},
        {EEPROM_MODEL, std::string(model().name, MODEL_DIGITS) + "D01A"},
        {EEPROM_HARDWARE_VERSION, "1"},
        {EEPROM_AUDIO_HARDWARE, "0"},
        {287, "0"},
        {EEPROM_BACKLIGHT, "7"},
    };
}

MachinePath identityFile() {
    return phonePath("/VelorDir/nvdata/eeprom");
}

// Reads the entries that have been set. Each is a line such as "293=7".
Entries storedEntries() {
    Entries entries;
    std::ifstream file(identityFile());
    for (std::string line; std::getline(file, line);) {
        const size_t equals = line.find('=');
        const int number = std::atoi(line.c_str());
        if (equals != std::string::npos && number > 0)
            entries[number] = line.substr(equals + 1);
    }
    return entries;
}

int copyText(const std::string& from, std::span<char> to) {
    if (to.empty())
        return -1;
    const size_t length = from.copy(to.data(), to.size() - 1);
    to[length] = 0;
    return 0;
}

}  // namespace

int EepromGetEntry(int entry, std::span<char> text) {
    std::lock_guard lock(fileMutex);
    Entries entries = storedEntries();
    entries.merge(defaultEntries());
    const auto found = entries.find(entry);
    return found == entries.end() ? -1 : copyText(found->second, text);
}

int EepromSetEntry(int entry, const std::string& text) {
    if (entry <= 0 || text.find('\n') != std::string::npos)
        return -1;
    std::lock_guard lock(fileMutex);
    Entries entries = storedEntries();
    entries[entry] = text;

    std::string lines;
    for (const auto& [number, value] : entries)
        lines += std::to_string(number) + '=' + value + '\n';
    const MachinePath path = identityFile();
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    return atomicWrite(path, lines) ? 0 : -1;
}

int ModelType() {
    return model().type;
}

int Flash_GetSoftwareVersion(int bank, std::span<char> text) {
    switch (bank) {
        case BANK_BOOT_1:
        case BANK_BOOT_2:
            return copyText("1_0", text);
        case BANK_APPLICATION:
            return copyText(runningSoftware(), text);
        case BANK_BACKUP:
            return copyText(backupSoftware(), text);
    }
    return -1;
}
