// The task "tPParse": obeys the stimuli of the call server, and makes stimuli of what the user does.
#pragma once

int tPParse();
