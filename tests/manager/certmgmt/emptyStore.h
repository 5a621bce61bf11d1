// A phone without certificates, with factory settings.
#pragma once

#include <gtest/gtest.h>

#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"
#include "tests/support/testAuthority.h"

// The order matters: the root must point to the temporary directory before the reset, and the
// stores are read last, so that nothing remains from an earlier test.
class EmptyStore : public testing::Test {
protected:
    EmptyStore() {
        setPhoneRoot(m_root.path());
        CDataMgr::getInstance()->reset(CDataMgr::RESET_EVERYTHING);
        restart();
    }

    // Replaces what is in memory with what the files hold; settings stay as they are.
    static void restart() {
        retrieve_trustcerts();
        retrieve_mycerts();
    }

    const TemporaryRoot m_root;
};
