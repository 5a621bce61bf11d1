// Installs new software (an image of softwareImage.h). The phone has two banks: one holds the software that runs, and
// the new image goes into the other.
//
// Whenever the power fails, the next start finds either the old software or the whole new one. In this program the
// banks are files whose payload is never run: the phone only reads its version from them. Only one task at a time may
// use these functions.
#pragma once

#include <string>

#include "platform/octets/octetReader.h"

// The public key for the signature of images. It is not a setting: a forged file server could change a setting, and
// then send an image of its own.
inline constexpr char UPGRADE_KEY_FILE[] = "/VelorStatic/etc/upgrade_key.pem";

// The versions in the two banks, as they were when the phone started, such as "6_7104".
std::string runningSoftware();
std::string backupSoftware();
void readSoftwareBanks();  // for tests: reads the versions again, as at the phone's start

enum UpgradeAnswer {
    UPGRADE_WANTS_MORE = 1,
    UPGRADE_IS_WHOLE = 0,
    UPGRADE_IS_RUNNING = 2,    // the image has the same version as the running software
    UPGRADE_NOT_WRITTEN = -1,  // the bank could not be written
    UPGRADE_BAD_IMAGE = -5,    // the header, the signature, the length or the digest is wrong
};

// Begins an upgrade. False: there is no public key and `allowsUnsigned` is false, or the bank cannot be written.
bool Upgrade_Start(bool allowsUnsigned);
// The next part of the image; call it while it answers UPGRADE_WANTS_MORE.
UpgradeAnswer Upgrade_Write(OctetView block);
// Ends the upgrade. True: the phone's next start will use the new software. False: the image was not whole, and is
// deleted.
bool Upgrade_Complete();
void Upgrade_Cancel();
