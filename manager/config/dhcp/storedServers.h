// Resets a server list to the value that survives a restart: MCIPADD to NVMCIPADD, and so on. The phone itself does not
// call these functions.
#pragma once

#include "manager/data/dataMgr.h"

inline void loadMCIPADDFromNV() {
    CDataMgr::getInstance()->loadDefault(eDATA_MCIPADD);
}
inline void loadHTTPSRVRFromNV() {
    CDataMgr::getInstance()->loadDefault(eDATA_HTTPSRVR);
}
inline void loadTLSSRVRFromNV() {
    CDataMgr::getInstance()->loadDefault(eDATA_TLSSRVR);
}
