#include "platform/files/phonePath.h"

#include <gtest/gtest.h>

TEST(PhonePath, StaysBelowTheRoot) {
    for (const auto& [root, prefix] : {std::pair{"/tmp/phone/", "/tmp/phone"}, {"/", ""}}) {
        setPhoneRoot(root);
        for (const auto& [path, expected] : {std::pair{"/tmp/logs/", "/tmp/logs/"},
                                             {"tmp/file", "/tmp/file"},
                                             {"/tmp/../../../etc//passwd", "/etc/passwd"},
                                             {"", "/"},
                                             {"//", "/"}})
            EXPECT_EQ(phonePath(path), std::string(prefix) + expected);
    }
}
