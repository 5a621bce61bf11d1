// Between the tasks of the phone and the one that serves the modules: what each module is to show, and which are there.
// Any task may ask or change anything; its lock is held for that alone.
#pragma once

#include <array>
#include <atomic>
#include <functional>
#include <optional>
#include <string>

#include "manager/module/moduleFace.h"
#include "platform/tasks/mutex.h"

struct ModuleFacts {
    std::string name;
    std::string version;
};

class ModuleBoard {
public:
    static ModuleBoard& instance();

    // The task hears of it once, however much changes until it looks.
    void change(const std::function<void(std::array<ModuleWish, MODULE_PLACES>&)>& make);
    std::optional<ModuleFacts> facts(int place) const;
    int count() const;

    // --- For the task ---
    void beginUpdate() { m_isTold = false; }
    ModuleWish wish(int place) const;
    void setFacts(int place, std::optional<ModuleFacts> facts);
    void loadLevels(int place);  // of light and contrast, as the user has stored them

private:
    mutable Mutex m_mutex;
    std::array<ModuleWish, MODULE_PLACES> m_wishes;
    std::array<std::optional<ModuleFacts>, MODULE_PLACES> m_facts;
    std::atomic<bool> m_isTold{false};
};
