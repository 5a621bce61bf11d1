// A phone with factory settings, for one test.
#pragma once

#include <gtest/gtest.h>

#include "manager/data/dataMgr.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

// GoogleTest builds a new object for each test, so root, folders and settings start afresh every
// time. The root is set first, because the folders are then made below the paths that phonePath
// gives.
class FreshPhone : public testing::Test {
protected:
    FreshPhone() {
        setPhoneRoot(m_root.path());
        for (const char* folder : {"/VelorDir/customerdata/certs", "/VelorStatic/etc", "/tmp"})
            std::filesystem::create_directories(phonePath(folder).c_str());
        CDataMgr::getInstance()->reset(CDataMgr::RESET_EVERYTHING);
    }

private:
    TemporaryRoot m_root;
};
