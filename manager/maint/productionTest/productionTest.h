// Lets a test station on the network work the phone and look at it, where the board's permissions allow that. The
// setting PTI_MODE chooses UDP or TCP.
#pragma once

void ptiInit();
