// Resets a list of servers to those that somebody has typed into the phone, kept in NVMCIPADD and so on.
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
