// Works out the label that each button shows: the user's label, or else the server's. With CADISPMODE 1 the call
// appearances also get letters in their order, as in "a:201".
#pragma once

// Call it after labels or options have changed, or an agent has logged in or off. The caller holds a CallUpdateLock,
// and the screen shows the labels when the CallUpdateLock ends.
void updateLabels();
