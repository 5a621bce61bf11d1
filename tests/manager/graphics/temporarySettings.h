// Gives a test the phone's settings as they come from the factory. Their file lies in a temporary root.
#pragma once

#include "manager/data/dataMgr.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

class TemporarySettings {
public:
    TemporarySettings() {
        setPhoneRoot(m_root.path());
        std::filesystem::create_directories(phonePath("/VelorDir/customerdata"));
        CDataMgr::getInstance()->reset(CDataMgr::RESET_EVERYTHING);
    }
    ~TemporarySettings() {
        CDataMgr::getInstance()->commit();
    }  // otherwise the timer that saves them could run while the process ends

    const std::filesystem::path& root() const { return m_root.path(); }

private:
    TemporaryRoot m_root;
};
