// Detects the model of the phone, prints its identity, and sets the backlight. Also starts the task "tWdog", which logs
// when other tasks keep the CPU busy for too long. Call once, at startup.
#pragma once

void platformInit();
