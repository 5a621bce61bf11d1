// The release of this software, which users and servers see.
#pragma once

inline constexpr char SOFTWARE_RELEASE[] = "6.7104";
