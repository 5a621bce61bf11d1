// The task "tAddrBk", which runs the contacts application.
#pragma once

int tAddrBk();  // entry point, for taskTable.cpp; returns when the task has been told to stop
