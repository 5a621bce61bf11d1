// Writes a small file when the phone crashes, so that the next start can tell why.
#pragma once

void installCrashHandler();  // from now on a crash writes the file
void logLastCrash();         // logs the crash of the last run, if there was one. The file stays for phoneReport.h
