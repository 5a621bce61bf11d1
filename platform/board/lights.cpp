/*
 * Decides what each light shows when several clients want to use it. Clients store patterns and
 * take or release control of a light. The latest client to take control wins, and GetLedPattern()
 * lets a running test override the result. One mutex guards the lights and the test state, and the
 * board watcher is notified only after the mutex has been released.
 */
#include <array>
#include <map>
#include <mutex>
#include <optional>
#include <vector>

#include "platform/board/board.h"
#include "platform/board/lightTest.h"
#include "platform/simulator/boardWatcher.h"
#include "platform/tasks/mutex.h"

namespace {

struct Light {
    std::map<int, int> patterns;  // by client
    std::vector<int> holders;     // the clients in control; the light shows the pattern of the last one
    int lastPattern = 0;

    int shown() const {
        if (holders.empty())
            return lastPattern;
        const auto pattern = patterns.find(holders.back());
        // A client in control that has set no pattern shows 0, not the pattern of the holder
        // before it.
        return pattern == patterns.end() ? 0 : pattern->second;
    }
};

constexpr int LINE_KEYS = 8;

Mutex lightsMutex;
std::map<int, Light> lights;
std::optional<std::array<bool, 2>> testedGroups;  // the state of each group; std::nullopt if there is no test

// Compares what the light shows before and after `make`, so that a hidden change does not notify
// the watcher. With holders {1, 2}, a new pattern of client 1 is stored, but the light still shows
// that of client 2.
template <typename Change>
void change(int led, Change make) {
    bool visible;
    {
        std::lock_guard lock(lightsMutex);
        Light& light = lights[led];
        const int before = light.shown();
        make(light);
        visible = light.shown() != before;
    }
    if (visible)
        notifyBoardWatcher();
}

template <typename Change>
void changeTest(Change make) {
    {
        std::lock_guard lock(lightsMutex);
        make();
    }
    notifyBoardWatcher();
}

}  // namespace

void LedMgrPattern(int client, int led, int pattern) {
    change(led, [=](Light& light) {
        light.patterns[client] = pattern;
        // Stored even if the client is not in control, because a light without holders shows it.
        light.lastPattern = pattern;
    });
}

void LedMgrControl(int client, int led) {
    change(led, [=](Light& light) {
        // Keeps each client in the list at most once, so that one release is enough. A client that
        // asks again moves to the end and wins.
        std::erase(light.holders, client);
        light.holders.push_back(client);
    });
}

void LedMgrRelease(int client, int led) {
    change(led, [=](Light& light) { std::erase(light.holders, client); });
}

void LedMgrControlLa(int client) {
    for (int led = 0; led < LINE_KEYS; ++led)
        LedMgrControl(client, led);
}

void LedMgrReleaseLa(int client) {
    for (int led = 0; led < LINE_KEYS; ++led)
        LedMgrRelease(client, led);
}

int GetLedPattern(int led) {
    constexpr int LIGHTS_OF_A_GROUP = 24;
    std::lock_guard lock(lightsMutex);
    return testedGroups ? testedGroups->at(led < LIGHTS_OF_A_GROUP ? LIGHTS_FIRST : LIGHTS_SECOND)
                        : lights[led].shown();
}

void LedTestModeEnter() {
    changeTest([] { testedGroups = {false, false}; });
}

void LedTestModeGroup(int group, bool on) {
    changeTest([=] {
        if (testedGroups)
            testedGroups->at(group) = on;
    });
}

void LedTestModeExit() {
    changeTest([] { testedGroups.reset(); });
}
