// Lets a task wait for keys on the boot screen. While the object exists, it gets all keys of that screen except those
// that type a text. Afterwards "*" opens the craft menu again.
#pragma once

#include <optional>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "platform/tasks/deadline.h"

class BootKeys {
public:
    struct Key {
        int keyClass = 0;  // a KEY_CLASS_ of core/keys/keyCodes.h
        int id = 0;        // the key code of a dial pad or line key; the index in the class of any other key
    };

    // `handleFirst` is called first with each key, in the task "tStatusApp", before that task handles the next key. If
    // it returns true, next() does not return this key.
    explicit BootKeys(std::function<bool(const Key&)> handleFirst = {});
    ~BootKeys();  // also removes the labels of the soft keys
    BootKeys(const BootKeys&) = delete;
    BootKeys& operator=(const BootKeys&) = delete;

    // Blocks until a key is pressed. Returns std::nullopt if the deadline has passed or the calling task has been told
    // to stop.
    std::optional<Key> next(Deadline deadline);

    // The `id` of the soft keys that label() sets. The third of the four keys stays empty.
    enum SoftKey { LEFT = 0, CENTRE = 1, RIGHT = 3 };
    // Sets the labels by text ID, NO_TEXT_ID for an unused key. The next showBootTexts() shows them.
    static void label(int left, int centre, int right);

private:
    struct Pressed;
    const std::shared_ptr<Pressed> m_pressed;
};
