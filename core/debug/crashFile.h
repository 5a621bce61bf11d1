// What a crash leaves behind: a small file, in which the next start finds why the last one has ended.
#pragma once

void installCrashHandler();  // from now on, when a fault ends the process
void logLastCrash();         // once, in the log; the file stays for the phone report
