// What each button module is to show, and which modules there are. Any task may call, and "tModMgrLayer2" sends
// the changes to the modules.
#pragma once

#include <array>
#include <atomic>
#include <functional>
#include <optional>
#include <string>

#include "manager/module/moduleFace.h"
#include "platform/tasks/mutex.h"

// The module sends these soon after it gets power. Until then they are empty.
struct ModuleFacts {
    std::string name;
    std::string version;
};

class ModuleBoard {
public:
    static ModuleBoard& instance();

    // Calls `make` under the lock to change what the modules are to show, and wakes "tModMgrLayer2".
    void change(const std::function<void(std::array<ModuleWish, MODULE_PLACES>&)>& make);
    std::optional<ModuleFacts> facts(int place) const;  // `place` counts from 0. None: no module there has power
    int count() const;                                  // how many modules have power

    // --- For "tModMgrLayer2" ---
    // Call it before reading the wishes, so that a later change wakes the task.
    void beginUpdate() { m_isTold = false; }
    ModuleWish wish(int place) const;                            // a copy, always with the font of the phone's language
    void setFacts(int place, std::optional<ModuleFacts> facts);  // none: the module has gone
    void loadLevels(int place);  // when a module gets power: takes brightness and contrast from the settings

private:
    mutable Mutex m_mutex;
    std::array<ModuleWish, MODULE_PLACES> m_wishes;
    std::array<std::optional<ModuleFacts>, MODULE_PLACES> m_facts;
    std::atomic<bool> m_isTold{false};  // the task has been woken, and has not looked yet
};
