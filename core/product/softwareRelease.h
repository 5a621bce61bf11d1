// The release of this software, as shown to users and reported to servers.
#pragma once

inline constexpr char SOFTWARE_RELEASE[] = "6.7104";
