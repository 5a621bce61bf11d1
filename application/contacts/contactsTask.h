// The task "tAddrBk", in which the contacts application runs.
#pragma once

int tAddrBk();  // the body of the task, for taskTable.cpp; returns when the task must end
