// Lets one task wait for keys on the boot screen. While the object exists, its task gets all keys of that screen but
// those that type a text; afterwards "*" opens the craft menu again.
#pragma once

#include <optional>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "platform/tasks/deadline.h"

class BootKeys {
public:
    struct Key {
        int keyClass = 0;  // a KEY_CLASS_ of core/keys/keyCodes.h
        int id = 0;        // dial pad and line keys: the whole key code. Others: the index in the class
    };

    // `handleFirst` gets each key first, in the task "tStatusApp", before that task handles the next key. True: `next`
    // does not return this key.
    explicit BootKeys(std::function<bool(const Key&)> handleFirst = {});
    ~BootKeys();  // also removes the labels of the soft keys
    BootKeys(const BootKeys&) = delete;
    BootKeys& operator=(const BootKeys&) = delete;

    // Waits for the next key. None: the deadline has passed, or the calling task is to end.
    std::optional<Key> next(Deadline deadline);

    // The `id` of the soft keys that label() labels. The third of the four keys stays empty.
    enum SoftKey { LEFT = 0, CENTRE = 1, RIGHT = 3 };
    // Takes text ids; NO_TEXT_ID for a key without a use. The screen shows them only at the next showBootTexts().
    static void label(int left, int centre, int right);

private:
    struct Pressed;
    const std::shared_ptr<Pressed> m_pressed;
};
