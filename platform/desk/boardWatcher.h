// Tells whoever shows the board on a desk that a light, the backlight or the hook switch has changed.
#pragma once

#include <functional>

// The watcher runs in the task that made the change and only wakes somebody up. An empty one ends it: afterwards no
// task is still in the former one.
void watchBoard(std::function<void()> watcher);

void tellBoardWatcher();  // by the board, after each change and without a lock of its own
