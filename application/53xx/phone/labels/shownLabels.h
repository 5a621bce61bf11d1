// Updates the displayed label of each button: the user's label if there is one, otherwise the server's. If CADISPMODE
// is 1, the call appearances are also lettered, as in "a:201".
#pragma once

// Call when labels or options have changed, or an agent has logged in or out. Also stores whether the top line shows
// the callers (CallModel::callersOnTopLine). The caller holds a CallUpdateLock, whose release redraws the screen.
void updateLabels();
