// Two files of KEY=value lines that the phone shares with the tools that start and upgrade it.
#pragma once

#include <string>
#include <string_view>

enum PlatformFile { PLATFORM_CFG, ENET_CFG };

enum PlatformKey {
    PLATFORM_APPINUSE,
    PLATFORM_SIGINUSE,
    PLATFORM_RFSINUSE,
    PLATFORM_BACKUPAPP,
    PLATFORM_BOOT1INUSE,
    PLATFORM_BOOT2INUSE,
    PLATFORM_DOWNLOADMETHOD,
    PLATFORM_RFSINACTIVE,
    PLATFORM_RFSWORKINGID,
    PLATFORM_ENETCFG_IPADDR,  // in enet.cfg, as the next one
    PLATFORM_ENETCFG_HTTPSERVER,
};

// The number of the line with the key, from 1; 0 without one; -1 without a file.
int platformCfgGet(PlatformFile file, PlatformKey key, std::string& value);

// 0, or -1 when the value does not fit on one line or the file could not be written: it is then as it was.
int platformCfgSet(PlatformFile file, PlatformKey key, std::string_view value);
