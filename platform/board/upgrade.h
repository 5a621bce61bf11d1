// Installs new software (an image of softwareImage.h). The phone has two banks: one holds the software that runs, and
// the new image goes into the other.
//
// Whenever the power fails, the next start finds either the old software or the whole new one. In this program the
// banks are files whose payload is never run: the phone only reads its version from them. Only one task at a time may
// upgrade; any task may ask for the versions.
#pragma once

#include <string>

#include "platform/octets/octetReader.h"

// The public key for the signature of images. It is not a setting: a forged file server could change a setting, and
// then send an image of its own.
inline constexpr char UPGRADE_KEY_FILE[] = "/VelorStatic/etc/upgrade_key.pem";

// The versions of the software that runs and of the software in the other bank, as they were when the phone started. A
// bank without an image counts as "6_7104".
std::string runningSoftware();
std::string backupSoftware();
void readSoftwareBanks();  // for tests: reads the versions again

enum UpgradeAnswer {
    UPGRADE_WANTS_MORE = 1,
    UPGRADE_IS_WHOLE = 0,      // the whole image has come, and can be installed
    UPGRADE_IS_RUNNING = 2,    // the image has the same version as the running software, and is not wanted
    UPGRADE_NOT_WRITTEN = -1,  // the image could not be stored, or no upgrade has begun
    UPGRADE_BAD_IMAGE = -5,    // the header, the signature, the length or the digest is wrong
};

// Begins an upgrade, and cancels one that has not ended. With `allowsUnsigned`, the signature of the image is not
// checked at all. False: the signature must be checked and the phone has no public key, or no file could be made.
bool Upgrade_Start(bool allowsUnsigned);
// Takes the next part of the image. Call it as long as it answers UPGRADE_WANTS_MORE. Then call Upgrade_Complete() if
// the image is whole, and otherwise Upgrade_Cancel().
UpgradeAnswer Upgrade_Write(OctetView block);
// Installs the image and ends the upgrade. True: the phone's next start will use the new software. False: the image was
// not whole, or could not be installed; the phone keeps its software.
bool Upgrade_Complete();
void Upgrade_Cancel();  // ends the upgrade and deletes what has come of the image
