/*
 * Plays the chain of modules at the far end of the phone's serial line. The public functions
 * change or read the list of modules under a mutex, and those that change something then wake one
 * task, which the first plugModule() starts. The task sleeps until octets arrive, it is woken or a
 * module is due. Then it passes complete frames from the phone to the modules and sends at most
 * one of their frames, for which it must first request the line and be granted it.
 */
#include "platform/simulator/moduleChain.h"

#include <sys/eventfd.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <mutex>

#include "platform/board/modulePort.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/simulator/boardWatcher.h"
#include "platform/tasks/descriptorWait.h"
#include "platform/tasks/mutex.h"
#include "platform/tasks/taskLib.h"

namespace {

using Clock = std::chrono::steady_clock;
using Octets = SimulatedModule::Octets;

// Blocks for as long as the octets would take on a real line.
void transmit(size_t octets) {
    constexpr auto TIME_PER_OCTET = 87us;  // ten bits at 115,200 bit/s
    // A frame of 132 octets takes 132 * 87 us, about 11.5 ms.
    taskDelay(octets * TIME_PER_OCTET);
}

class ModuleChain {
public:
    // Runs `work` on the list under the mutex. The result is returned by value, so no reference
    // into the list outlives the lock.
    template <typename Work>
    auto with(Work work) {
        const std::lock_guard lock(m_mutex);
        return work(m_modules);
    }

    // Call after adding or removing a module, or pressing one of its keys.
    void wake() {
        // Counts before it notifies, so that a watcher that asks moduleChanges() already gets the
        // new number. The mutex must not be held here, because a watcher may want to read the
        // displays.
        ++changes;
        notifyBoardWatcher();
        eventfd_write(m_wakeUp, 1);
    }

    int run() {
        for (;;) {
            if (!waitAnyReadable({modulePtyMaster(), m_wakeUp}, Deadline::at(nextDue())))
                return 0;
            // Reading resets the counter, so several wake-ups become one pass; otherwise the
            // descriptor would stay readable and the loop would spin. The descriptor does not
            // block, so this returns at once if something else ended the wait.
            eventfd_t count = 0;
            eventfd_read(m_wakeUp, &count);
            if (modulePtyMaster() < 0)
                continue;
            receiveFrames();
            sendFrame();
        }
    }

    std::atomic<unsigned> changes{0};

private:
    Clock::time_point nextDue() {
        return with([](const std::vector<SimulatedModule>& modules) {
            // An upper limit for modules with nothing to send, whose due time is Time::max(). It
            // also applies while there is no line: an unregistered module is due at once, and the
            // loop would spin without being able to send.
            auto next = Clock::now() + 1h;
            if (modulePtyMaster() < 0)
                return next;
            for (const SimulatedModule& module : modules)
                next = std::min(next, module.nextDue());
            return next;
        });
    }

    void receiveFrames() {
        uint8_t buffer[1024];
        const ssize_t length = read(modulePtyMaster(), buffer, sizeof buffer);
        if (length > 0)
            m_received.insert(m_received.end(), buffer, buffer + length);
        // The third octet counts those after it. If it is 5, the frame is complete with 8 octets.
        // An incomplete frame stays in m_received until the next pass.
        while (m_received.size() >= 3 && m_received.size() >= m_received[2] + 3u) {
            const Octets frame(m_received.begin(), m_received.begin() + m_received[2] + 3);
            m_received.erase(m_received.begin(), m_received.begin() + frame.size());
            // The modules get the frame only when its last octet would have arrived. The mutex is
            // free meanwhile.
            transmit(frame.size());
            deliver(frame);
        }
    }

    // Several modules may be requesting registration. Only the first of them in the chain receives the phone's
    // response.
    void deliver(const Octets& frame) {
        constexpr uint8_t REGISTRATION = 0x80;
        with([&](std::vector<SimulatedModule>& modules) {
            if (const auto first = std::ranges::find(modules, false, &SimulatedModule::isRegistered);
                frame[1] & REGISTRATION) {
                if (first != modules.end())
                    first->receive(frame, Clock::now());
                return;
            }
            // Each module drops a frame for another address itself, and an unregistered one drops
            // them all.
            for (SimulatedModule& module : modules)
                module.receive(frame, Clock::now());
        });
        ++changes;
        notifyBoardWatcher();
    }

    // The modules take turns. Otherwise the last module could not acknowledge anything while the first one is being set
    // up.
    std::optional<Octets> nextFrame() {
        return with([this](std::vector<SimulatedModule>& modules) -> std::optional<Octets> {
            const size_t registered =
                std::ranges::find(modules, false, &SimulatedModule::isRegistered) - modules.begin();
            // The registered modules at the front may send, and so may the one after them, to
            // request registration. With two of four registered, count is 3; if index 2 sent last,
            // the order is 0, 1, 2. An empty chain gives 0 and skips the loop, and thus the
            // division by zero.
            const size_t count = std::min(registered + 1, modules.size());
            for (size_t turn = 1; turn <= count; ++turn) {
                const size_t index = (m_lastSender + turn) % count;
                if (auto frame = modules[index].nextFrame(Clock::now())) {
                    m_lastSender = index;
                    return frame;
                }
            }
            return std::nullopt;
        });
    }

    // Sends nothing if a module was removed before the phone has granted the line.
    void sendFrame() {
        const std::optional<Octets> frame = nextFrame();
        if (!frame)
            return;
        const auto count = [](const std::vector<SimulatedModule>& modules) { return modules.size(); };
        const size_t before = with(count);
        // 0 requests the line, and a grant of 0 gives it. The waits for the grant and for its end
        // share one deadline, so together they last about a second at most.
        setModuleRequest(0);
        const Deadline deadline = 1s;
        while (takeGrant() != 0 && waitReadable(grantDescriptor(), deadline) == 1) {
        }
        // The list was unlocked during the wait, so its size is checked again. A frame that is
        // dropped here has already left its module, but a message is sent again when its
        // acknowledgement fails to come.
        if (takeGrant() == 0 && with(count) >= before) {
            transmit(frame->size());
            (void)!write(modulePtyMaster(), frame->data(), frame->size());
        }
        setModuleRequest(1);
        // The module may have more to send, but the phone must get the line back first.
        while (takeGrant() == 0 && waitReadable(grantDescriptor(), deadline) == 1) {
        }
    }

    Mutex m_mutex;
    std::vector<SimulatedModule> m_modules;
    Octets m_received;
    size_t m_lastSender = 0;
    const int m_wakeUp = eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC);
};

ModuleChain& chain() {
    static NeverDestroyed<ModuleChain> chain;
    return *chain;
}

void startChain() {
    constexpr int PRIORITY = 150;
    // A static is initialised once, even if two tasks get here together, so there is one task for
    // the chain.
    static const int task = taskSpawn("tDeskModules", PRIORITY, 0, 0, [] { return chain().run(); });
    (void)task;
}

}  // namespace

bool plugModule(SimulatedModule::Kind kind, int need) {
    const bool hasRoom = chain().with([&](std::vector<SimulatedModule>& modules) {
        if (modules.size() == MAX_SIMULATED_MODULES)
            return false;
        modules.emplace_back(kind, need);
        return true;
    });
    startChain();
    chain().wake();
    return hasRoom;
}

bool pullModule() {
    const bool wasThere = chain().with([](std::vector<SimulatedModule>& modules) {
        if (modules.empty())
            return false;
        modules.pop_back();
        return true;
    });
    chain().wake();
    return wasThere;
}

bool pressModule(int module, int key) {
    const bool isThere = chain().with([&](std::vector<SimulatedModule>& modules) {
        if (module < 1 || module > std::ssize(modules))
            return false;
        modules[module - 1].press(key);
        return true;
    });
    chain().wake();
    return isThere;
}

std::vector<SimulatedModule::Face> moduleDisplays() {
    return chain().with([](const std::vector<SimulatedModule>& modules) {
        std::vector<SimulatedModule::Face> faces;
        for (const SimulatedModule& module : modules)
            faces.push_back(module.face());
        return faces;
    });
}

unsigned moduleChanges() {
    return chain().changes;
}
