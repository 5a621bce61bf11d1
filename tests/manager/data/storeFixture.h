// Gives each test its own phone files, and a store that can be restarted.
#pragma once

#include <gtest/gtest.h>

#include <fstream>
#include <memory>

#include "core/net/ipMode.h"
#include "core/product/modelType.h"
#include "manager/data/dataMgr.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

class StoreFixture : public testing::Test {
protected:
    // The root is set first, so that the phone paths after it lie inside this test's own
    // directory.
    StoreFixture() {
        setPhoneRoot(m_root.path());
        std::filesystem::create_directories(phonePath("/VelorDir/customerdata"));
        std::filesystem::create_directories(phonePath("/VelorDir/nvdata/etc"));
        start();
    }
    ~StoreFixture() override {
        eModelType = MODELTYPE5341;
        stackConfiguredTo = IP_MODE_IPV4;
    }

    // Restarts the phone without saving anything first.
    void start() {
        // The new store is built before the old one is destroyed, so both exist for a moment.
        // init() runs when only the new one is left.
        store = std::make_unique<CDataMgr>();
        store->init();
    }

    static void writeFile(const std::string& path, const std::string& text) {
        std::ofstream(phonePath(path), std::ios::binary) << text;
    }
    // A file that cannot be opened gives an empty string, just as an empty file does.
    static std::string readFile(const std::string& path) {
        std::ifstream file(phonePath(path), std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }

private:
    // Declared before the store, and so destroyed after it.
    TemporaryRoot m_root;

protected:
    std::unique_ptr<CDataMgr> store;
};
