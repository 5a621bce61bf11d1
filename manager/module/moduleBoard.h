// What each button module must show, and which modules are connected. Thread-safe. "tModMgrLayer2" sends the changes to
// the modules.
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

    // Calls `edit` under the lock to change what the modules must show, and notifies "tModMgrLayer2".
    void change(const std::function<void(std::array<ModuleContent, MODULE_PLACES>&)>& edit);
    // `place` counts from 0. Returns std::nullopt if no module there has power.
    std::optional<ModuleInfo> info(int place) const;
    int count() const;  // the number of modules that have power

    // --- For "tModMgrLayer2" ---
    // Call before reading the contents, so that the task is notified of later changes.
    void beginUpdate() { m_isNotified = false; }
    ModuleContent content(int place) const;                   // includes the font of the phone's language
    void setInfo(int place, std::optional<ModuleInfo> info);  // std::nullopt if the module has been disconnected
    void loadLevels(int place);  // call when a module gets power: reads brightness and contrast from the settings

private:
    mutable Mutex m_mutex;
    std::array<ModuleContent, MODULE_PLACES> m_contents;
    std::array<std::optional<ModuleInfo>, MODULE_PLACES> m_info;
    std::atomic<bool> m_isNotified{false};  // the task has been notified, and has not called beginUpdate() yet
};
