// The task "tMoam", where the reports of all tasks end up: it prints them, sends them to the log server and writes the
// black-box logs.
#pragma once

int tMoam();
