// Shows developers which signals the process gets.
#pragma once

// From now on a signal only prints its number. SIGINT, SIGKILL, SIGSTOP and the signals of a faulty instruction, such
// as SIGSEGV, still do what they did. The result is 1.
int catchAllSignals();
