// The entry point of the task "tModMgrLayer2", which controls the button modules.
#pragma once

int tModMgrLayer2();
