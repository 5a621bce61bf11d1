// Reads and changes two files with lines of "KEY=value", which are shared with the tools that start and upgrade the
// phone.
#pragma once

#include <string>
#include <string_view>

enum PlatformFile { PLATFORM_CFG, ENET_CFG };

// The key is the enumerator's name without PLATFORM_, such as APPINUSE. The phone itself uses only SIGINUSE.
enum PlatformKey {
    PLATFORM_APPINUSE,
    PLATFORM_SIGINUSE,  // the signalling protocol of the installed software: "H323" or "SIP"
    PLATFORM_RFSINUSE,
    PLATFORM_BACKUPAPP,
    PLATFORM_BOOT1INUSE,
    PLATFORM_BOOT2INUSE,
    PLATFORM_DOWNLOADMETHOD,
    PLATFORM_RFSINACTIVE,
    PLATFORM_RFSWORKINGID,
    PLATFORM_ENETCFG_IPADDR,      // in ENET_CFG
    PLATFORM_ENETCFG_HTTPSERVER,  // in ENET_CFG
};

// Returns the number of the line with the key, counted from 1. Returns 0 if there is no such line, and -1 if the file
// cannot be read; `value` is then unchanged.
int platformCfgGet(PlatformFile file, PlatformKey key, std::string& value);

// Returns 0, or -1 if the value is too long or the file cannot be read or written. Creates a missing file.
int platformCfgSet(PlatformFile file, PlatformKey key, std::string_view value);
