// Writes the phone's certificate, its key and the trusted certificates into files for the 802.1X supplicant program.
#pragma once

#include "manager/config/link/dot1x/dot1x.h"

// Answers the paths of the files. An empty path: the phone has no such certificate, or the file cannot be written.
Dot1xCertificates writeDot1xFiles();
