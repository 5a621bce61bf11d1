/*
 * Controls audio hardware by writing a few octets to files, either text for a kernel setting or
 * one raw octet at a register's offset. All writes go through one helper, which places the path
 * below the phone's root and reports success. Failures are printed and not returned, so callers
 * cannot react to them. No state is kept between calls.
 */
#include "manager/audio/adaptor/boardFiles.h"

#include <fcntl.h>

#include "core/process/directories.h"
#include "platform/console/console.h"
#include "platform/files/descriptor.h"
#include "platform/files/phonePath.h"
#include "platform/tables/rowFor.h"

namespace {

// Creates missing folders and the file, as needed on a PC. The file is not truncated, so writing
// one register leaves the octets at other offsets alone. A partial write counts as a failure.
bool writeAt(const std::string& path, off_t offset, std::string_view octets) {
    mkdirParents(path);
    const Descriptor file(open(phonePath(path).c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR));
    return file && pwrite(file.get(), octets.data(), octets.size(), offset) == std::ssize(octets);
}

}  // namespace

void InitializeCSSKernelThreads() {
    constexpr const char* FIRST_IN_FIRST_OUT_AT_94 = ":1:94\n";
    // Writes one line per service, such as "dua:1:94". If one fails, the others are still tried.
    for (const std::string service : {"dua", "alsa", "voice"})
        if (!writeAt("/sys/bus/platform/devices/8200000.css/priority", 0, service + FIRST_IN_FIRST_OUT_AT_94))
            printLine("CDSPGAudio::InitializeCSSKernelThreads(): failed to change policy/priority for service [%s]",
                      service.c_str());
}

void writeFrontEndGain(FrontEndGain gain, AFEGainEntry entry) {
    constexpr int NONE = -1, INSTANCES = 3;
    // The rows follow the order of FrontEndGain, and the columns are the instance. AFEOUTGC with
    // instance 1 gives 19, while instance 2 gives NONE and nothing is written.
    constexpr int REGISTERS[][INSTANCES] = {{NONE, 5, 6}, {NONE, 17, 43}, {18, 19, NONE}, {NONE, 20, 21}};
    // Must come before the lookup, which would otherwise read outside the row.
    if (entry.instance < 0 || entry.instance >= INSTANCES)
        return;
    const int address = rowFor(REGISTERS, gain)[entry.instance];
    if (address != NONE && !writeAt("/dev/dvf9a", address, std::string(1, static_cast<char>(entry.value))))
        printLine("CDSPGAudioModeParameters::ApplyAFEParameters(): DAIF library is not initialized");
}

void switchHandsetAmplifier(bool on) {
    if (!writeAt("/sys/class/handset/amp/amp_enable", 0, on ? "1" : "0"))
        printLine("CDSPGAudioModeParameters::ApplyIOConfigParameters() cannot write to file");
}
