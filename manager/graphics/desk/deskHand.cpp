#include "manager/graphics/desk/deskHand.h"

#include "core/keypadKeys.h"
#include "platform/keypad.h"

bool moveKey(KeyCode key, bool pressed) {
    return moveDeskKey({numberOfKeyCode(key), pressed});
}

// The switch is a key of the keypad too.
bool moveHandset(HookState state) {
    if (Hook_GetState() == state)
        return true;
    setHookState(state);
    return moveKey(KEY_Handset, state == HOOK_OFF);
}
