// Writes the phone's certificate, its key and the trusted certificates into files for the 802.1X supplicant program.
#pragma once

#include "manager/config/link/dot1x/dot1x.h"

// Answers the paths of the files. An empty path: the phone trusts no authority, or the file cannot be written. All are
// empty if the phone has no certificate of its own.
Dot1xCertificates writeDot1xFiles();
