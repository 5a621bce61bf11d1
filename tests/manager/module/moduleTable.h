// Connects the phone's code for button modules to simulated modules. The line can lose and corrupt frames. The time is
// simulated, too.
#pragma once

#include <deque>
#include <random>

#include "core/messages/sendToTask.h"
#include "core/messages/to/phone.h"
#include "core/messages/to/powerManager.h"
#include "manager/module/modMgr.h"
#include "manager/module/modMgrL3.h"
#include "platform/simulator/simulatedModule.h"

using namespace std::chrono_literals;

// Stands for the line, the clock and the power manager between one phone and its modules. Tests
// add or remove modules and let run() pass the time, in steps that carry frames both ways and
// grant power. Frames to the modules wait in m_onLine, so a module is never called from inside the
// phone's own code.
class ModuleTable {
public:
    using Octets = SimulatedModule::Octets;

    ModuleTable() {
        bindModuleDelegates();
        // Queues are made once and then shared by all tables in the process, which is why they are
        // emptied below. The board is global as well and may still name modules of an earlier
        // table.
        for (const int task : {TASK_PHONE, TASK_POWERMANAGER, TASK_MODMGR})
            if (getTaskMsgQId(task) == 0)
                setTaskMsgQId(task, msgQCreate(400));
        for (const int task : {TASK_PHONE, TASK_POWERMANAGER, TASK_MODMGR})
            while (TaskMessage::receive(getTaskMsgQId(task), NO_WAIT)) {
            }
        for (int place = 0; place < MODULE_PLACES; ++place)
            ModuleBoard::instance().setInfo(place, std::nullopt);
        phone.allowModules();
    }

    void run(std::chrono::milliseconds time) {
        // Each step first lets the phone act, then delivers its frames, then lets the modules
        // speak and grants power. Time is rounded up to whole steps, so 15 ms take two.
        for (const auto end = now + time; now < end; now += 10ms) {
            phone.update(now);
            while (!m_onLine.empty()) {
                const Octets frame = std::exchange(m_onLine.front(), {});
                m_onLine.pop_front();
                receive(frame);
            }
            speak();
            grantPower();
        }
    }

    // Empties the phone's queue and drops the messages that are not key presses.
    std::vector<ModuleKeyMsg> takePresses() {
        std::vector<ModuleKeyMsg> presses;
        while (const auto message = TaskMessage::receive(getTaskMsgQId(TASK_PHONE), NO_WAIT))
            if (const auto press = message->get(MODULE_KEY_PRESSED))
                presses.push_back(*press);
        return presses;
    }

    // Starts shortly after the last change of labels, so that they are sent immediately.
    CModMgrL2::Time now = std::chrono::steady_clock::now() + 2s;
    // The order is that of the chain, with the module next to the phone in front.
    std::deque<SimulatedModule> modules;
    int harmInAThousand = 0;  // how many of a thousand frames are truncated or corrupted
    bool hasPower = true;
    CModMgrL3 phone{[this](Octets frame) { m_onLine.push_back(std::move(frame)); }, [] { return true; }};

private:
    Octets harmed(Octets frame) {
        // The remainder is between 0 and 999, so 0 harms no frame and 50 harms those with
        // remainders 0 to 49.
        if (static_cast<int>(m_random() % 1000) >= harmInAThousand)
            return frame;
        // Half of the harmed frames get one flipped bit, the others lose at least their last
        // octet. The frame must not be empty, since its size is a divisor.
        if (m_random() % 2)
            frame[m_random() % frame.size()] ^= 1 << m_random() % 8;
        else
            frame.resize(m_random() % frame.size());
        return frame;
    }

    // If several modules request registration, only the first in the chain receives the phone's response.
    void receive(const Octets& sent) {
        // Harm is done once for the whole chain, so all modules receive the same damaged frame.
        const Octets frame = harmed(sent);
        for (SimulatedModule& module : modules) {
            // Must be read before receive(), which may register the module. Otherwise the next
            // module would take the same response for its own.
            const bool wasKnown = module.isRegistered();
            module.receive(frame, now);
            if (!wasKnown)
                break;
        }
    }

    // One frame at most is sent in a step, and modules nearer to the phone go first. A module that
    // was not registered hides those behind it even when it is silent.
    void speak() {
        for (SimulatedModule& module : modules) {
            const bool wasKnown = module.isRegistered();
            if (const auto frame = module.nextFrame(now))
                return phone.handle(harmed(*frame), now);
            if (!wasKnown)
                return;
        }
    }

    void grantPower() {
        // Without power the requests are left in the queue and not thrown away, so they are
        // granted later. Requests count modules from 1, places count from 0.
        while (hasPower) {
            const auto message = TaskMessage::receive(getTaskMsgQId(TASK_POWERMANAGER), NO_WAIT);
            if (!message)
                return;
            if (const auto wanted = message->get(MODULE_WANTS_POWER))
                phone.grantPower(wanted->module - 1);
        }
    }

    std::deque<Octets> m_onLine;
    // The fixed seed makes the harm the same in every run, so a failure can be repeated.
    std::mt19937 m_random{7};
};
