// The phone's settings as they come from the factory, with their file below a root that goes with the test.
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
    ~TemporarySettings() { CDataMgr::getInstance()->commit(); }  // else their timer runs into the end of the process

    const std::filesystem::path& root() const { return m_root.path(); }

private:
    TemporaryRoot m_root;
};
