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

constexpr auto TIME_FOR_MORE_LABELS = 100ms;

std::atomic<LabelStore*> loadedStore{nullptr};

void setUpButtons(const ButtonSetUps& setUps) {
    for (int index = 0; index < MAX_CAFB; ++index) {
        callModel().buttons[index].setUp = setUps[index];
        callModel().states.ReleaseCA(index);
    }
    showLabels();
}

}  // namespace

LabelStore& labelStore() {
    static LabelStore& store = *(loadedStore = new LabelStore);
    return store;
}

void saveLabelsBeforeEnd() {
    if (LabelStore* const store = loadedStore)
        store->save();
}

// A missing file of the user's is as good as an empty one; the others are made.
LabelStore::LabelStore() {
    ButtonSetUps setUps;
    for (size_t i = 0; i < FILES.size(); ++i) {
        if (FILES[i].load(setUps) || FILES[i].content == LabelFile::userLabels)
            m_onFlash[i] = FILES[i].encode(setUps);
        else if (FILES[i].first == MODULE_LABELS.first)
            m_moduleLabelsWanted = true;
    }
    setUpButtons(setUps);
}

void LabelStore::noteChange(Change change) {
    showLabels();
    m_unsaved = std::max(m_unsaved, change);
    if (!m_timer.isRunning())
        m_timer.start(TIME_FOR_MORE_LABELS, TASK_PHONE, PHONE_TIMER, {PhoneTimer::saveLabels});
}

void LabelStore::wipe() {
    const ButtonSetUps none;
    setUpButtons(none);
    const std::lock_guard lock(m_filesLock);
    for (size_t i = 0; i < FILES.size(); ++i) {
        FILES[i].remove();
        m_onFlash[i] = FILES[i].content == LabelFile::userLabels ? FILES[i].encode(none) : "";
    }
    m_unsaved = Change::byServer;
}

void LabelStore::save() {
    ButtonSetUps setUps;
    Change change = Change::byServer;
    {
        CallLock lock;
        std::ranges::transform(callModel().buttons.ordinary(), setUps.begin(), &CCaFb::setUp);
        std::swap(change, m_unsaved);
    }
    const std::lock_guard filesLock(m_filesLock);
    for (size_t i = 0; i < FILES.size(); ++i)
        if (const std::string bytes = FILES[i].encode(setUps); bytes != m_onFlash[i] && FILES[i].save(bytes))
            m_onFlash[i] = bytes;
    if (change != Change::byServer && !setting<eDATA_BRURI>().empty())
        sendToTask(TASK_BACKUPRESTORE, change == Change::byRestore ? BACK_UP_SILENTLY : BACK_UP_USER_DATA);
}
