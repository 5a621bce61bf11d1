#include "application/uimgr/services/uiMgr.h"

#include "application/uimgr/services/craftCode.h"
#include "manager/graphics/display/displayLock.h"

CUIMgr* CUIMgr::getInstance() {
    static CUIMgr manager;
    return &manager;
}

std::u16string CUIMgr::getTimerText() const {
    DisplayLock lock;
    const UNICODE_CHAR* text = titleTimer();
    return text ? text : u"";
}

bool CUIMgr::lookForHKseq(std::string_view digits) const {
    return craftAccess && openCraftMenu(craftDoorOf(digits));
}
