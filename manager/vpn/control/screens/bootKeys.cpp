#include "manager/vpn/control/screens/bootKeys.h"

#include <deque>
#include <mutex>

#include "core/keys/keyCodes.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/config/screens/craftEntry.h"
#include "platform/tasks/task.h"

struct BootKeys::Pressed {
    Mutex mutex;
    Condition changed;
    std::deque<Key> keys;
};

BootKeys::BootKeys(std::function<bool(const Key&)> handleFirst) : m_pressed(std::make_shared<Pressed>()) {
    bootStatusScreen->setKeyMode(STATUS_KEYS_ALL);
    bootStatusScreen->setKeyHandler([pressed = m_pressed, handleFirst](int keyClass, int id) {
        if (handleFirst && handleFirst({keyClass, id}))
            return;
        const std::lock_guard lock(pressed->mutex);
        pressed->keys.push_back({keyClass, id});
        pressed->changed.notifyAll();
    });
}

void BootKeys::label(int left, int centre, int right) {
    bootStatusScreen->setSKs({});
    bootStatusScreen->setSKs(LEFT, left);
    bootStatusScreen->setSKs(CENTRE, centre);
    bootStatusScreen->setSKs(RIGHT, right);
}

BootKeys::~BootKeys() {
    bootStatusScreen->setSKs({});
    bootScreenSetStarHandler();
}

std::optional<BootKeys::Key> BootKeys::next(Deadline deadline) {
    StoppableWait wait(m_pressed->mutex, m_pressed->changed);
    const std::lock_guard lock(m_pressed->mutex);
    if (!wait.until(deadline, [this] { return !m_pressed->keys.empty(); }))
        return std::nullopt;
    const Key key = m_pressed->keys.front();
    m_pressed->keys.pop_front();
    return key;
}
