/*
 * Checks the simulator's socket from both ends: queryPhone sends a list of words to the socket
 * below the phone's root, and the function given to open() replies from a task. Without such a
 * task the query yields no value, which differs from a reply whose done is false.
 */
#include "platform/simulator/simulatorSocket.h"

#include <gtest/gtest.h>
#include <sys/socket.h>
#include <sys/stat.h>

#include "platform/files/phonePath.h"
#include "platform/network/localSocket.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/temporaryRoot.h"

namespace {

class SimulatorSocket : public testing::Test {
protected:
    SimulatorSocket() { setPhoneRoot(m_root.path()); }
    ~SimulatorSocket() override {
        // Stopped and joined first, so that nothing serves requests any more when the root is
        // reset and m_root is destroyed.
        taskDelete(m_task);
        taskJoin(m_task, WAIT_FOREVER);
        setPhoneRoot("");
    }

    void open(std::function<SimulatorReply(const SimulatorRequest&)> serve) {
        m_task = openSimulatorSocket(std::move(serve));
    }

private:
    TemporaryRoot m_root;
    int m_task = -1;
};

TEST_F(SimulatorSocket, CarriesEveryWordAndEveryByte) {
    EXPECT_FALSE(queryPhone(phonePath("/"), {"text"}).has_value());  // no phone is running yet
    // Seven bytes with a zero among them: the length has to be given, or the string would end
    // after "PNG".
    const std::string picture("\x89PNG\0\r\n", 7);
    open([&](const SimulatorRequest& request) {
        return request == SimulatorRequest{"set", "NAME=", "", "two words\n"} ? SimulatorReply{true, picture}
                                                                              : SimulatorReply{false, "why"};
    });
    const auto good = queryPhone(phonePath("/"), {"set", "NAME=", "", "two words\n"});
    ASSERT_TRUE(good.has_value());
    EXPECT_TRUE(good->done);
    EXPECT_EQ(good->content, picture);
    const auto bad = queryPhone(phonePath("/"), {});
    ASSERT_TRUE(bad.has_value());
    EXPECT_FALSE(bad->done);
    EXPECT_EQ(bad->content, "why");
}

TEST_F(SimulatorSocket, IsForItsOwnerAndOutlastsASilentVisitor) {
    open([](const SimulatorRequest&) { return SimulatorReply{true, ""}; });
    struct stat status {};
    ASSERT_EQ(stat(phonePath("/dev/desk").c_str(), &status), 0);
    EXPECT_EQ(status.st_mode & 0777, 0600u);

    // Held open and mute until the test ends; the query below must be answered all the same.
    const Descriptor silent = connectLocalSocket(phonePath("/dev/desk"), SOCK_STREAM);
    ASSERT_TRUE(silent);
    EXPECT_TRUE(queryPhone(phonePath("/"), {"text"}).has_value());
}

}  // namespace
