// No test program rings or listens in anybody's room.
#include <cstdlib>

[[maybe_unused]] static const int noSoundCard = setenv("PHONE_AUDIO", "none", 1);
