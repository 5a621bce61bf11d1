// Disables the sound card in every test program, so that no test plays or records sound on the machine.
#include <cstdlib>

[[maybe_unused]] static const int noSoundCard = setenv("PHONE_AUDIO", "none", 1);
