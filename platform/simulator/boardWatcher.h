// Notifies the phone's window on a PC when a light, the backlight, the hook switch or a button module has changed.
#pragma once

#include <functional>

// The watcher is called in the task that has made the change, so it must not block. An empty function removes the
// watcher. When watchBoard returns, no task is still running the previous one.
void watchBoard(std::function<void()> watcher);

void notifyBoardWatcher();  // call after each such change, without holding a lock
