/*
 * Keeps the permissions and the mode of the serial line as lines of "name value" in one text file.
 * Nothing is cached: each query reads the file again. To change one value, store() reads all of
 * them, replaces one and writes the whole file.
 */
#include "platform/board/permissions.h"

#include <algorithm>
#include <array>
#include <filesystem>
#include <fstream>
#include <mutex>

#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/tables/rowFor.h"
#include "platform/tasks/mutex.h"

namespace {

// The first three are in the order of Permission. The last is the current mode of the serial line.
constexpr struct {
    const char* name;
    int highest;
} ENTRIES[] = {{"serial", 2}, {"test", 1}, {"firmware", 1}, {"serialmode", 2}};
constexpr size_t PERMISSIONS = enumeratorCount<Permission>(), SERIAL_MODE = PERMISSIONS;
// This catches a missing row, but not a wrong order: the value of a Permission is used directly as
// an index into ENTRIES.
static_assert(std::size(ENTRIES) == SERIAL_MODE + 1);
using Values = std::array<int, std::size(ENTRIES)>;

Mutex fileMutex;

MachinePath permissionFile() {
    return phonePath("/VelorDir/nvdata/permissions");
}

// The caller must hold fileMutex. An entry stays 0 if the file is missing or has no valid line for
// it. If a name occurs twice, the last valid line counts. Reading stops at the first value that is
// not a number.
Values readValues() {
    Values values{};
    std::ifstream file(permissionFile());
    std::string name;
    for (int value; file >> name >> value;)
        for (size_t i = 0; i < values.size(); i++)
            if (name == ENTRIES[i].name && value >= 0 && value <= ENTRIES[i].highest)
                values[i] = value;
    return values;
}

std::string textOf(const Values& values, size_t count) {
    std::string text;
    for (size_t i = 0; i < count; i++)
        text += std::string(ENTRIES[i].name) + " " + std::to_string(values[i]) + "\n";
    return text;
}

bool writeValues(const Values& values) {
    const MachinePath path = permissionFile();
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    return atomicWrite(path, textOf(values, values.size()));
}

bool store(size_t entry, int value) {
    if (value < 0 || value > ENTRIES[entry].highest)
        return false;
    // The lock covers both reading and writing. Otherwise, two tasks that change different entries
    // could each write back the other's old value.
    const std::lock_guard lock(fileMutex);
    Values values = readValues();
    values[entry] = value;
    return writeValues(values);
}

Values storedValues() {
    const std::lock_guard lock(fileMutex);
    return readValues();
}

}  // namespace

int permissionFor(Permission what) {
    return storedValues()[static_cast<size_t>(what)];
}

bool revokePermissions() {
    const std::lock_guard lock(fileMutex);
    // Writes zeros without reading the file first, so the old contents do not matter.
    return writeValues({});
}

int AuthFile_GetSerialMode(int& mode) {
    mode = storedValues()[SERIAL_MODE];
    return 0;
}

int AuthFile_SetSerialMode(int mode) {
    return store(SERIAL_MODE, mode) ? 0 : -1;
}

bool permit(std::string_view name, std::string_view value) {
    if (value.size() != 1)
        return false;
    for (size_t i = 0; i < PERMISSIONS; i++)
        if (name == ENTRIES[i].name)
            return store(i, value[0] - '0');
    return false;
}

std::string permissionList() {
    return textOf(storedValues(), PERMISSIONS);
}
