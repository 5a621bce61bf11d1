// Writes a small file when the phone crashes, so that the next start can tell why.
#pragma once

void installCrashHandler();  // from now on a crash writes the file
void logLastCrash();         // logs a crash that is not in the log yet. The file stays for phoneReport.h
