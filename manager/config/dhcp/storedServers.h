// Resets a list of servers to the one that outlasts a restart: MCIPADD to NVMCIPADD, and so on. Nothing in the
// phone calls these functions.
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
