// Writes the phone's certificate, its key and the trusted certificates into files for the 802.1X supplicant program.
#pragma once

#include "manager/config/link/dot1x/dot1x.h"

Dot1xCertificates writeDot1xFiles();  // answers their paths; all empty: the phone has no certificate
