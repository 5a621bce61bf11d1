// For a developer who wants to see which signals arrive. Start-up does not use it.
#pragma once

// From now on every signal but SIGINT and the faults of the program only prints its number. Answers 1.
int catchAllSignals();
