// Works out the label that each button shows: the user's label, or else the server's. With CADISPMODE 1 each call
// appearance also gets the letter by which the display names it.
#pragma once

void showLabels();  // under "Dsem", after labels, options or the agent have changed
