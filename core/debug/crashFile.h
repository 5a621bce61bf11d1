// Writes a crash report to a file, which the phone logs when it next starts.
#pragma once

void installCrashHandler();
void logLastCrash();  // logs a crash that has not been logged yet, and keeps the file for phoneReport.h
