// The phone's certificate, its key and the trusted certificates as files, for the 802.1X supplicant.
#pragma once

#include "manager/config/link/dot1x/dot1x.h"

Dot1xCertificates writeDot1xFiles();  // none while the phone has no certificate
