#include "manager/graphics/simulator/simulatorInput.h"

#include "core/keys/keypadKeys.h"
#include "platform/board/keypad.h"

bool setKeyPressed(KeyCode key, bool pressed) {
    return simulateKey({linuxKeyOf(key), pressed});
}

// Besides setting the state, presses or releases the key that the keypad has for the hook switch.
bool moveHandset(HookState state) {
    const HookState previous = Hook_GetState();
    if (previous == state)
        return true;
    setHookState(state);
    if (setKeyPressed(KEY_Handset, state == HOOK_OFF))
        return true;
    setHookState(previous);
    return false;
}
