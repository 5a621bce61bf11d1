// The release of this software, as the user and the servers get to know it.
#pragma once

inline constexpr char SOFTWARE_RELEASE[] = "6.7104";
