/*
 * Connects the line to the modules, the message inbox and CModMgrL3 in one task. Messages and
 * received frames change the state of CModMgrL3; update() then sends what is due and returns the
 * time until which the task may sleep. The task supplies the clock that the lower classes lack.
 */
#include "manager/module/modMgrTask.h"

#include "core/locks/bootSemaphores.h"
#include "core/messages/inbox.h"
#include "core/messages/to/moduleManager.h"
#include "manager/module/modDrv.h"
#include "manager/module/modMgrL3.h"
#include "platform/tasks/taskLib.h"

namespace {

using Clock = std::chrono::steady_clock;

bool phoneIsReady() {
    static bool isReady = false;
    // Gives the semaphore back at once, so that others can still take it. After the first success,
    // the static flag answers without touching it.
    if (!isReady && semTake(bootSemaphores.phoneReady, NO_WAIT) == 0) {
        semGive(bootSemaphores.phoneReady);
        isReady = true;
    }
    return isReady;
}

class ModuleTask {
public:
    void initialise() { m_hasLine = m_line.open(); }

    // Returns false for messages that are not meant for this task. MODULES_TO_UPDATE is accepted
    // without any action, since update() does the work.
    bool handle(const TaskMessage& message) {
        if (const auto module = message.get(MODULE_GETS_POWER))
            m_modules.grantPower(*module - 1);
        else if (const auto isShort = message.get(POWER_IS_SHORT))
            m_modules.setFastKeepAlive(*isShort, Clock::now());
        else if (message.is(POWER_IS_MANAGED))
            m_modules.allowModules();
        else
            return message.is(MODULES_TO_UPDATE);
        return true;
    }

    Deadline update() {
        // If the line did not open, there is nothing to poll or send.
        if (!m_hasLine)
            return WAIT_FOREVER;
        m_modules.update(Clock::now());
        const auto next = m_modules.nextUpdate();
        return next == Clock::time_point::max() ? WAIT_FOREVER : Deadline::at(next);
    }

    std::vector<int> descriptors() const { return {m_line.descriptor()}; }

    void read() {
        if (const auto frame = m_line.receive())
            m_modules.handle(*frame, Clock::now());
    }

private:
    CModDrv m_line;
    // Declared after m_line, which its callback uses, so that the line is constructed first and
    // destroyed last.
    CModMgrL3 m_modules{[this](const std::vector<uint8_t>& frame) { m_line.send(frame); }, phoneIsReady};
    bool m_hasLine = false;
};

}  // namespace

int tModMgrLayer2() {
    ModuleTask task;
    return Inbox(TASK_MODMGR)
        .serve({.initialise = [&] { task.initialise(); },
                .handle = [&](const TaskMessage& message) { return task.handle(message); },
                .runTimers = [&] { return task.update(); },
                .descriptors = [&] { return task.descriptors(); },
                .read = [&](int) { task.read(); },
                .requiresInit = true});
}
