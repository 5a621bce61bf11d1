// The server for test stations in the factory. Over the network a station can press the phone's keys, and read its
// lamps and its screen. By TCP it can also read and change settings.
#pragma once

void ptiInit();  // starts the server if the board permits it: for UDP, or for TCP if PTI_MODE is 1
