// The task "tPParse". It carries out the call server's commands ("stimuli"), and tells the server what the user does.
#pragma once

int tPParse();
