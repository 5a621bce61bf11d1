/*
 * Loads the button configuration at start, applies it to the call model, and writes changed files
 * back after a short delay. m_onFlash holds the encoded content of each file as last read or
 * written, and save() compares against it to skip files that have not changed. The call lock
 * protects the configuration while it is copied, and m_filesLock protects the files and m_onFlash.
 */
#include "application/53xx/phone/labels/labelStore.h"

#include <algorithm>
#include <utility>

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/labels/shownLabels.h"
#include "application/53xx/phone/phoneTimers.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/backup.h"
#include "manager/data/setting.h"

namespace {

constexpr auto SAVE_DELAY = 100ms;

std::atomic<LabelStore*> loadedStore{nullptr};

void configureButtons(const ButtonConfigs& configs) {
    for (int index = 0; index < MAX_CAFB; ++index) {
        callModel().buttons[index].config = configs[index];
        callModel().states.ReleaseCA(index);
    }
    updateLabels();
}

}  // namespace

LabelStore& labelStore() {
    // The pointer is published only after the constructor has finished. Nothing that the
    // constructor calls may call labelStore(), since the static variable is still being
    // initialised.
    static LabelStore& store = *(loadedStore = new LabelStore);
    return store;
}

void saveLabelsOnShutdown() {
    // Reads the pointer instead of calling labelStore(), so that a shutdown before the labels are
    // loaded does not load them.
    if (LabelStore* const store = loadedStore)
        store->save();
}

// A missing file of user labels is not created until there is a label. The other files are created again.
LabelStore::LabelStore() {
    ButtonConfigs configs;
    for (size_t i = 0; i < FILES.size(); ++i) {
        if (FILES[i].load(configs) || FILES[i].content == LabelFile::userLabels)
            m_onFlash[i] = FILES[i].encode(configs);
        else if (FILES[i].first == MODULE_LABELS.first)
            m_needsModuleLabels = true;
    }
    configureButtons(configs);
}

void LabelStore::onLabelsChanged(Backup backup) {
    updateLabels();
    m_backup = std::max(m_backup, backup);
    // A running timer is not restarted: changes after 0, 60 and 90 ms are saved together after 100
    // ms.
    if (!m_timer.isRunning())
        m_timer.start(SAVE_DELAY, TASK_PHONE, PHONE_TIMER, {PhoneTimer::saveLabels});
}

void LabelStore::wipe() {
    const ButtonConfigs none;
    configureButtons(none);
    const std::lock_guard lock(m_filesLock);
    for (size_t i = 0; i < FILES.size(); ++i) {
        FILES[i].remove();
        // An empty string differs from the encoded content, so the next save() creates the file
        // again.
        m_onFlash[i] = FILES[i].content == LabelFile::userLabels ? FILES[i].encode(none) : "";
    }
    m_backup = Backup::none;
}

void LabelStore::save() {
    ButtonConfigs configs;
    Backup backup = Backup::none;
    {
        // Released before the files are written, so that calls do not wait for the flash.
        CallLock lock;
        std::ranges::transform(callModel().buttons.phoneAndModules(), configs.begin(), &CCaFb::config);
        std::swap(backup, m_backup);
    }
    const std::lock_guard filesLock(m_filesLock);
    // m_onFlash changes only after a successful write, so a file that failed is tried again by the
    // next save().
    for (size_t i = 0; i < FILES.size(); ++i)
        if (const std::string bytes = FILES[i].encode(configs); bytes != m_onFlash[i] && FILES[i].save(bytes))
            m_onFlash[i] = bytes;
    if (backup != Backup::none && !setting<eDATA_BRURI>().empty())
        sendToTask(TASK_BACKUPRESTORE, backup == Backup::silent ? BACK_UP_SILENTLY : BACK_UP_USER_DATA);
}
