// Writes the phone's certificate, its private key and the trusted certificates to files for the 802.1X supplicant.
#pragma once

#include "manager/config/link/dot1x/dot1x.h"

// Returns the paths of the files. A path is empty if the file cannot be written or the phone trusts no CA; all are
// empty if the phone has no certificate of its own.
Dot1xCertificates writeDot1xFiles();
