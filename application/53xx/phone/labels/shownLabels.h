// Gives every button the label that it shows: the user's before the server's, and with CADISPMODE 1 the letter by which
// the display names an appearance. Under "Dsem", after labels, options or the agent have changed.
#pragma once

void showLabels();
