#include "application/uimgr/services/uiMgr.h"

#include "application/uimgr/services/craftCode.h"

CUIMgr* CUIMgr::getInstance() {
    static CUIMgr manager;
    return &manager;
}

bool CUIMgr::lookForHKseq(std::string_view digits) const {
    return craftAccess && openCraftMenu(craftAccessOf(digits));
}
