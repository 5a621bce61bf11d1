// The task "tAddrBk", which keeps the contacts and shows them to the user.
#pragma once

int tAddrBk();  // the body of the task, for taskTable.cpp; returns when the task must end
