// The task "tPParse", which executes the call server's commands ("stimuli"), and reports the user's actions to the
// server.
#pragma once

int tPParse();
