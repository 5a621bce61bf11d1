// What each button module is to show, and which modules there are. Any task may call, and "tModMgrLayer2" sends
// the changes to the modules.
#pragma once

#include <array>
#include <atomic>
#include <functional>
#include <optional>
#include <string>

#include "manager/module/moduleDisplay.h"
#include "platform/tasks/mutex.h"

// The module sends these soon after it gets power. Until then they are empty.
struct ModuleInfo {
    std::string name;
    std::string version;
};

class ModuleBoard {
public:
    static ModuleBoard& instance();

    // Calls `make` under the lock to change what the modules are to show, and wakes "tModMgrLayer2".
    void change(const std::function<void(std::array<ModuleContent, MODULE_PLACES>&)>& make);
    std::optional<ModuleInfo> info(int place) const;  // `place` counts from 0. None: no module there has power
    int count() const;                                // how many modules have power

    // --- For "tModMgrLayer2" ---
    // Call it before reading the contents, so that a later change wakes the task.
    void beginUpdate() { m_isTold = false; }
    ModuleContent content(int place) const;                   // a copy, always with the font of the phone's language
    void setInfo(int place, std::optional<ModuleInfo> info);  // none: the module has gone
    void loadLevels(int place);  // when a module gets power: takes brightness and contrast from the settings

private:
    mutable Mutex m_mutex;
    std::array<ModuleContent, MODULE_PLACES> m_contents;
    std::array<std::optional<ModuleInfo>, MODULE_PLACES> m_info;
    std::atomic<bool> m_isTold{false};  // the task has been woken, and has not looked yet
};
