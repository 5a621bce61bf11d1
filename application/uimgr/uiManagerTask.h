// The task "tUIMgr": every key, every change of focus and every login passes through it.
#pragma once

int tUIMgr();  // the body of the task, for taskTable.cpp; returns when the task must end
