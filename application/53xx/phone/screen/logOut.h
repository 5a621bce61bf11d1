// Call it when the user has confirmed the log-out: it says so on the screen, and lets "tOptionLogOff" do it. For any
// task.
#pragma once

void beginLogOut();
