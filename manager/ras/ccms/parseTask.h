// The task "tPParse". It carries out the stimuli of the call server, and tells the server what the user does.
#pragma once

int tPParse();
