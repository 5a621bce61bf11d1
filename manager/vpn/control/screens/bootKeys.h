// The keys that are pressed on the boot screen, for the task that waits for them. When this object goes, the screen
// listens for "*" again.
#pragma once

#include <optional>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "platform/tasks/deadline.h"

class BootKeys {
public:
    struct Key {
        int keyClass = 0;
        int id = 0;
    };

    // `takeAtOnce` gets each key first, in the task "tStatusApp", before that looks at the next key. True: `next` does
    // not return this key.
    explicit BootKeys(std::function<bool(const Key&)> takeAtOnce = {});
    ~BootKeys();
    BootKeys(const BootKeys&) = delete;
    BootKeys& operator=(const BootKeys&) = delete;

    std::optional<Key> next(Deadline deadline);  // none at the deadline, and when the task is asked to end

    // Those of the soft keys. That in the centre is the second; the third does the same.
    enum SoftKey { LEFT = 0, CENTRE = 1, RIGHT = 3 };
    static void label(int left, int centre, int right);

private:
    struct Pressed;
    const std::shared_ptr<Pressed> m_pressed;
};
