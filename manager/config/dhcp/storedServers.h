// The lists of call and file servers begin again with what somebody typed into the phone.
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
