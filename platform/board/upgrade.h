// Installs software images (softwareImage.h). The phone has two banks: one holds the running software, and the new
// image is written to the other.
//
// If the power fails during an upgrade, the next start finds either the old software or the complete new one. In this
// program, the banks are files from which the phone only reads the version: it never runs their payload. Only one task
// at a time may upgrade. Any task may read the versions.
#pragma once

#include <string>

#include "platform/octets/octetReader.h"

// The public key that verifies the signatures of images. It is not a setting, because a forged file server could change
// a setting and then send its own image.
inline constexpr char UPGRADE_KEY_FILE[] = "/VelorStatic/etc/upgrade_key.pem";

// Return the versions of the running software and of the software in the other bank, as they were at startup. The
// version of a bank without an image is "6_7104".
std::string runningSoftware();
std::string backupSoftware();
void readSoftwareBanks();  // for tests: reads the versions again

enum UpgradeResult {
    UPGRADE_INCOMPLETE = 1,    // the next part of the image is needed
    UPGRADE_COMPLETE = 0,      // the image is complete and valid, and can be installed
    UPGRADE_SAME_VERSION = 2,  // the image has the version of the running software, so it is not needed
    UPGRADE_NOT_WRITTEN = -1,  // the image could not be stored, or no upgrade has been started
    UPGRADE_BAD_IMAGE = -5,    // the header, signature, length or digest is invalid
};

// Starts an upgrade, and cancels an unfinished one. With `allowsUnsigned`, the signature of the image is not checked at
// all. Returns false if the signature must be checked but the phone has no public key, or if the file for the image
// cannot be created.
bool Upgrade_Start(bool allowsUnsigned);
// Handles the next part of the image. Call this while it returns UPGRADE_INCOMPLETE. Then call Upgrade_Complete() after
// UPGRADE_COMPLETE, or Upgrade_Cancel() after any other result.
UpgradeResult Upgrade_Write(OctetView block);
// Installs the image and ends the upgrade. Returns true if the next start will use the new software. Returns false if
// the image is incomplete or could not be installed; the phone then keeps its software.
bool Upgrade_Complete();
void Upgrade_Cancel();  // ends the upgrade, and deletes the incomplete image
