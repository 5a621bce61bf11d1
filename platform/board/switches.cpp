/*
 * Holds the backlight, contrast, hook and computer link in independent atomics. Only the backlight
 * and the hook notify the board watcher, and only when their value really changes.
 */
#include <algorithm>
#include <atomic>

#include "platform/board/board.h"
#include "platform/host/host.h"
#include "platform/simulator/boardWatcher.h"

namespace {
std::atomic<int> backlight{7};
std::atomic<int> contrast{8};
std::atomic<HookState> hook{HOOK_ON};
std::atomic<bool> computer{false};
}  // namespace

void GpioSetLcdBacklight(int level) {
    // The comparison uses the clamped level: a request for 9 when the level is 7 changes nothing
    // and notifies nobody.
    if (const int wanted = std::clamp(level, 0, 7); backlight.exchange(wanted) != wanted)
        notifyBoardWatcher();
}

int lcdBacklight() {
    return backlight;
}

void LcdContrastSet(int level) {
    contrast = std::clamp(level, 1, 15);
}

int lcdContrast() {
    return contrast;
}

bool computerHasLink() {
    return computer;
}

void plugComputer(bool in) {
    computer = in;
}

HookState Hook_GetState() {
    return hook;
}

void setHookState(HookState state) {
    if (hook.exchange(state) != state)
        notifyBoardWatcher();
}
