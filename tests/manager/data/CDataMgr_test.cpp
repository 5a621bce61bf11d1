#include "manager/data/CDataMgr.h"

#include "manager/data/CServerList.h"
#include "manager/data/settingTable.h"
#include "manager/data/settingText.h"
#include "tests/manager/data/storeFixture.h"

namespace {

using CDataMgrTest = StoreFixture;

TEST_F(CDataMgrTest, starts) {
    EXPECT_EQ(store->getValue_ushort(eDATA_DSCPAUD), 46);
    EXPECT_EQ(store->getValue_str(eDATA_MACADDR), "00:11:22:33:44:55");
}

}  // namespace
