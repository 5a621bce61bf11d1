// Gives a test the phone's factory settings. Their file is in a temporary root.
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
    // Saves the settings, since the timer that does so must not run during exit.
    ~TemporarySettings() { CDataMgr::getInstance()->commit(); }

    const std::filesystem::path& root() const { return m_root.path(); }

private:
    TemporaryRoot m_root;
};
