/*
 * Turns key and handset movements into keypad events, and keeps the hook switch's state in step
 * with them.
 */
#include "manager/graphics/desk/deskHand.h"

#include "core/keys/keypadKeys.h"
#include "platform/board/keypad.h"

bool moveKey(KeyCode key, bool pressed) {
    return moveDeskKey({numberOfKeyCode(key), pressed});
}

// The switch is a key of the keypad too.
bool moveHandset(HookState state) {
    const HookState former = Hook_GetState();
    if (former == state)
        return true;
    setHookState(state);
    if (moveKey(KEY_Handset, state == HOOK_OFF))
        return true;
    // Without this, the next try would find the state already set and return without sending the
    // key.
    setHookState(former);
    return false;
}
