/*
 * Checks the desk door from both ends: askPhone sends a list of words through a socket below the
 * phone's root, and the function given to open() answers them from a task. The fixture sets up a
 * temporary root and stops the task at the end.
 */
#include "platform/desk/deskDoor.h"

#include <gtest/gtest.h>
#include <sys/socket.h>
#include <sys/stat.h>

#include "platform/files/phonePath.h"
#include "platform/network/localSocket.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/temporaryRoot.h"

namespace {

class DeskDoor : public testing::Test {
protected:
    DeskDoor() { setPhoneRoot(m_root.path()); }
    ~DeskDoor() override {
        // The task must be gone before the root is reset and its directory removed. In a test that
        // never opened the door, the handle is still -1.
        taskDelete(m_task);
        taskJoin(m_task, WAIT_FOREVER);
        setPhoneRoot("");
    }

    void open(std::function<DeskAnswer(const DeskRequest&)> serve) { m_task = openDeskDoor(std::move(serve)); }

private:
    TemporaryRoot m_root;
    int m_task = -1;
};

TEST_F(DeskDoor, CarriesEveryWordAndEveryByte) {
    EXPECT_FALSE(askPhone(phonePath("/"), {"text"}).has_value());  // no phone yet
    // The explicit length keeps the zero byte, at which a plain literal would be cut off.
    const std::string picture("\x89PNG\0\r\n", 7);
    open([&](const DeskRequest& request) {
        return request == DeskRequest{"set", "NAME=", "", "two words\n"} ? DeskAnswer{true, picture}
                                                                         : DeskAnswer{false, "why"};
    });
    const auto good = askPhone(phonePath("/"), {"set", "NAME=", "", "two words\n"});
    ASSERT_TRUE(good.has_value());
    EXPECT_TRUE(good->done);
    EXPECT_EQ(good->content, picture);
    const auto bad = askPhone(phonePath("/"), {});
    ASSERT_TRUE(bad.has_value());
    EXPECT_FALSE(bad->done);
    EXPECT_EQ(bad->content, "why");
}

TEST_F(DeskDoor, IsForItsOwnerAndOutlastsASilentVisitor) {
    open([](const DeskRequest&) { return DeskAnswer{true, ""}; });
    struct stat status {};
    ASSERT_EQ(stat(phonePath("/dev/desk").c_str(), &status), 0);
    EXPECT_EQ(status.st_mode & 0777, 0600u);

    // Stays connected without sending a word while the next visitor is served.
    const Descriptor silent = connectLocalSocket(phonePath("/dev/desk"), SOCK_STREAM);
    ASSERT_TRUE(silent);
    EXPECT_TRUE(askPhone(phonePath("/"), {"text"}).has_value());
}

}  // namespace
