/*
 * Holds the wanted contents and the module info under one mutex, between the tasks that edit them
 * and the module task that reads them. A change is stored first and then announced with a single
 * message, however many changes follow before the task calls beginUpdate().
 */
#include "manager/module/moduleBoard.h"

#include <algorithm>
#include <mutex>

#include "core/messages/sendToTask.h"
#include "core/messages/to/moduleManager.h"
#include "manager/data/setting.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr SettingOf<USHORT_DATA> BRIGHTNESS[MODULE_PLACES] = {eDATA_RVK24BRIGHTNESS1, eDATA_RVK24BRIGHTNESS2,
                                                              eDATA_RVK24BRIGHTNESS3};
constexpr SettingOf<USHORT_DATA> CONTRAST[MODULE_PLACES] = {eDATA_RVK24CONTRAST1, eDATA_RVK24CONTRAST2,
                                                            eDATA_RVK24CONTRAST3};

}  // namespace

ModuleBoard& ModuleBoard::instance() {
    static NeverDestroyed<ModuleBoard> board;
    return *board;
}

void ModuleBoard::change(const std::function<void(std::array<ModuleContent, MODULE_PLACES>&)>& edit) {
    {
        const std::lock_guard lock(m_mutex);
        edit(m_contents);
    }
    // Only the change that finds the flag clear sends a message. If sending fails, the flag is
    // cleared, so that the next change tries again. Sending happens after the lock is released.
    if (!m_isNotified.exchange(true) && !sendToTask(TASK_MODMGR, MODULES_TO_UPDATE))
        m_isNotified = false;
}

std::optional<ModuleInfo> ModuleBoard::info(int place) const {
    const std::lock_guard lock(m_mutex);
    return place >= 0 && place < MODULE_PLACES ? m_info[place] : std::nullopt;
}

int ModuleBoard::count() const {
    const std::lock_guard lock(m_mutex);
    return static_cast<int>(
        std::ranges::count_if(m_info, [](const std::optional<ModuleInfo>& info) { return info.has_value(); }));
}

ModuleContent ModuleBoard::content(int place) const {
    // The font is read before taking the lock and filled into the copy only; m_contents does not
    // hold it.
    const std::string font = setting<eDATA_NVLANGFONTNAME>();
    const std::lock_guard lock(m_mutex);
    ModuleContent content = m_contents[place];
    content.font = font;
    return content;
}

// Does not check `place`, which must be from 0 to MODULE_PLACES - 1.
void ModuleBoard::setInfo(int place, std::optional<ModuleInfo> info) {
    const std::lock_guard lock(m_mutex);
    m_info[place] = std::move(info);
}

void ModuleBoard::loadLevels(int place) {
    const int brightness = BRIGHTNESS[place].get(), contrast = CONTRAST[place].get();
    const std::lock_guard lock(m_mutex);
    m_contents[place].brightness = brightness;
    m_contents[place].contrast = contrast;
}
