#include "manager/graphics/simulator/simulatorInput.h"

#include "core/keys/keypadKeys.h"
#include "platform/board/keypad.h"

bool moveKey(KeyCode key, bool pressed) {
    return simulateKey({linuxKeyOf(key), pressed});
}

// Puts the handset on its cradle or lifts it. Besides setting the state, this presses or releases the key that the
// keypad has for the hook switch.
bool moveHandset(HookState state) {
    const HookState former = Hook_GetState();
    if (former == state)
        return true;
    setHookState(state);
    if (moveKey(KEY_Handset, state == HOOK_OFF))
        return true;
    setHookState(former);
    return false;
}
