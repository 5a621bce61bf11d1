// Tells the phone's window on a PC when a light, the backlight, the hook switch or a button module has changed.
#pragma once

#include <functional>

// The watcher is called in the task that has made the change, so it must return at once. With an empty function there
// is no watcher any more; when watchBoard returns, no task is still running the former one.
void watchBoard(std::function<void()> watcher);

void notifyBoardWatcher();  // call it after each such change, without holding a lock
