// Works out the label that each button shows: the user's label, or else the server's. With CADISPMODE 1 each call
// appearance also gets the letter by which the display names it.
#pragma once

// Call it after labels, options or the agent have changed. The caller holds a CallChange, and the
// screen shows the labels when that ends.
void showLabels();
