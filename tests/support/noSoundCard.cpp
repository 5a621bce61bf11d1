// Keeps every test program from the sound card: a test must not ring, or listen, in somebody's room.
#include <cstdlib>

[[maybe_unused]] static const int noSoundCard = setenv("PHONE_AUDIO", "none", 1);
