#include "manager/audio/tuning/tuningFiles.h"

#include <atomic>
#include <mutex>

#include "core/process/fileStore.h"
#include "manager/audio/tuning/patchFile.h"
#include "manager/audio/tuning/tuningDocument.h"
#include "platform/board/board.h"
#include "platform/console/console.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr struct {
    const char* name;
    std::string_view text;
} BUILT_IN_FILES[] = {
#include BUILT_IN_TUNING
};

struct Store {
    Mutex mutex;
    std::shared_ptr<const CTuningDeviceSet> tuning = std::make_shared<CTuningDeviceSet>();
    std::atomic<bool> isPatched{false};
};

Store& store() {
    static NeverDestroyed<Store> one;
    return *one;
}

void publish(CTuningDeviceSet tuning, bool isPatched) {
    const std::lock_guard lock(store().mutex);
    store().tuning = std::make_shared<CTuningDeviceSet>(std::move(tuning));
    store().isPatched = isPatched;
}

std::string handsetHardware() {
    char version[28] = "";
    if (EepromGetEntry(EEPROM_AUDIO_HARDWARE, version) != 0)
        printLine("GetAudioHwVersion: Failed to read audio hardware version from EEPROM!");
    return version;
}

CTuningDeviceSet builtInTuning() {
    CTuningDeviceSet tuning;
    const std::string hardware = handsetHardware();
    for (const auto& [name, text] : BUILT_IN_FILES)
        ParseTuningDocument(text, hardware, tuning);
    return tuning;
}

}  // namespace

std::shared_ptr<const CTuningDeviceSet> getAudioTuning() {
    const std::lock_guard lock(store().mutex);
    return store().tuning;
}

// Also writes the built-in files to flash, as templates for those who write a patch. The phone does not load these
// copies.
void loadBuiltInTuning() {
    const std::string directory = "/VelorStatic/etc/audio/kestrel/";
    make_directory(directory);
    for (const auto& [name, text] : BUILT_IN_FILES)
        if (readWholeFile(directory, name, false) != text)
            TFFS::Save(name, text);
    publish(builtInTuning(), false);
}

// The patch is applied to the built-in tuning, so that nothing remains of a previous patch.
bool LoadPatchFile(const TuningDownload& download) {
    const auto patch = FetchPatchFile(download);
    if (!patch)
        return false;
    CTuningDeviceSet tuning = builtInTuning();
    ParseTuningDocument(*patch, handsetHardware(), tuning);
    publish(std::move(tuning), true);
    return true;
}

bool IsPatchLoaded() {
    return store().isPatched;
}
