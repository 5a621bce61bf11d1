// The server for test stations in the factory. A station can press the phone's keys and read its lamps, screen and
// settings over the network.
#pragma once

void ptiInit();  // starts the server if the board permits it; the setting PTI_MODE chooses between UDP and TCP
