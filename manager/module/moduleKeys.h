// Handles the keys of a button module: forwards them to the phone application. The key "Label" opens the list of labels
// instead or, with a small-office call server, is forwarded to the server.
#pragma once

#include <cstdint>

// `place` is the module's position in the chain, from 0. `key` is 1 to 24, or 69 for "Label".
void handleModuleKey(int place, uint8_t key);
