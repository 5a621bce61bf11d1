// The body of the task "tModMgrLayer2", which serves the button modules beside the phone.
#pragma once

int tModMgrLayer2();
