// How the lamp of a key shines, as the call server tells it. Its button modules take the same numbers.
#pragma once

enum class LampRate { off, held, brokenFlutter, inverseWink, ringing, softHeld, denial, steady };
