// Prints the signals that the process receives, for developers.
#pragma once

// From now on, signals have no effect except that their number is printed. SIGINT, SIGKILL, SIGSTOP and the signals of
// faults, such as SIGSEGV, keep their effect. Always returns 1.
int catchAllSignals();
