// The server for test stations in the factory. A station can press the phone's keys, and read its lamps and its screen.
// Over TCP, it can also read and change settings.
#pragma once

void ptiInit();  // starts the server if the board permits it: over TCP if PTI_MODE is 1, otherwise over UDP
