/*
 * Hands out the single CUIMgr, which the first call creates.
 */
#include "application/uimgr/services/CUIMgr.h"

CUIMgr* CUIMgr::getInstance() {
    static CUIMgr manager;
    return &manager;
}
