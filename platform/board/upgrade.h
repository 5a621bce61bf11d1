// The two banks that hold the phone's software, and the way of a new image (softwareImage.h) into the idle one.
//
// Whenever the power fails, the next start finds the old software or all of the new. The banks are files here, and
// their payload is never run: the phone only takes its version from them. For one task at a time.
#pragma once

#include <string>

#include "platform/octets/octetReader.h"

// Whose signature an image must bear. It is no setting, since settings come by the same unguarded way as images.
inline constexpr char UPGRADE_KEY_FILE[] = "/VelorStatic/etc/upgrade_key.pem";

// Versions, as they were when the phone started: "6_7104".
std::string runningSoftware();
std::string backupSoftware();
void readSoftwareBanks();  // for tests: as if it started now

enum UpgradeAnswer {
    UPGRADE_WANTS_MORE = 1,
    UPGRADE_IS_WHOLE = 0,
    UPGRADE_IS_RUNNING = 2,  // the image has the version that runs
    UPGRADE_NOT_WRITTEN = -1,
    UPGRADE_BAD_IMAGE = -5,  // header, signature, length or digest
};

bool Upgrade_Start(bool allowsUnsigned);       // false without a key, unless that is allowed, and without a place
UpgradeAnswer Upgrade_Write(OctetView block);  // the image from its start, for as long as more is wanted
bool Upgrade_Complete();                       // a whole image is the one of the next start; any other is dropped
void Upgrade_Cancel();
