// Tests the store with many tasks.
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <functional>
#include <thread>

#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/configuration.h"
#include "manager/data/serverList.h"
#include "manager/data/store/settingsFile.h"
#include "platform/tasks/taskLib.h"
#include "tests/manager/data/storeFixture.h"

namespace {

using StoreThreadsTest = StoreFixture;

// Readers, commits and resets run against one writer. The written values repeat a single element,
// so a mixture of an old and a new value shows up as unequal elements.
TEST_F(StoreThreadsTest, readersNeverSeeHalfAValue) {
    constexpr int READERS = 4, CHANGES = 2000;
    const std::string texts[] = {std::string(200, 'a'), std::string(60, 'b')};
    std::atomic<bool> done{false};
    std::atomic<int> torn{0}, reads{0};
    // Counts the elements equal to the first: "aaab" gives 3 of 4 and is torn. An empty string
    // gives 0 of 0 and passes, so a default without text is no error.
    auto whole = [](const auto& value) { return std::ranges::count(value, value[0]) == std::ssize(value); };
    store->setValue_str(eDATA_NVRASGKLIST1, texts[0], SET_BY_APP);
    store->setValue_intArray(eDATA_NVOLDSID, {1, 1, 1, 1, 1, 1, 1, 1, 1}, SET_BY_APP);

    std::vector<int> tasks;
    for (int i = 0; i < READERS; ++i) {
        tasks.push_back(taskSpawn("reader", 100, 0, 65536, [&] {
            while (!done) {
                SettingArray session;
                store->getValue_intArray(eDATA_NVOLDSID, session);
                torn += !whole(store->getValue_str(eDATA_NVRASGKLIST1)) || !whole(session);
                ++reads;
            }
            return 0;
        }));
    }
    tasks.push_back(taskSpawn("commit", 100, 0, 65536, [&] {
        while (!done)
            store->commit();
        return 0;
    }));
    tasks.push_back(taskSpawn("reset", 100, 0, 65536, [&] {
        while (!done)
            store->loadDefaults();
        return 0;
    }));
    // Goes on after 2000 changes until the readers have also made 2000 reads together. Otherwise
    // the writer could finish before a reader had started.
    for (int i = 0; i < CHANGES || reads < CHANGES; ++i) {
        store->setValue_str(eDATA_NVRASGKLIST1, texts[i % 2], SET_BY_APP);
        SettingArray session;
        session.fill(i + 1);
        store->setValue_intArray(eDATA_NVOLDSID, session, SET_BY_APP);
    }
    done = true;
    for (int task : tasks)
        taskJoin(task, WAIT_FOREVER);
    EXPECT_EQ(torn, 0);

    // The other tasks have ended, so nothing changes between this commit and the read. The reset
    // task may have come last, hence the comparison with what the store holds and not with one of
    // the texts.
    ASSERT_TRUE(store->commit());
    std::string last = store->getValue_str(eDATA_NVRASGKLIST1);
    start();
    EXPECT_EQ(store->getValue_str(eDATA_NVRASGKLIST1), last);
}

// The timer expires while other tasks read and write. The save that it requests then coincides with those of commit().
TEST_F(StoreThreadsTest, anAnsweredCommitIsInTheFileWhoeverElseWritesIt) {
    constexpr uint16_t FIRST = 10000, COMMITS = 200;
    const int queue = msgQCreate(10);
    setTaskMsgQId(TASK_CONFIG, queue);
    std::atomic<bool> done{false};
    // The work is copied into the task, because the parameter is gone when this function returns.
    // The flag is taken by reference and must outlive the tasks.
    const auto repeat = [&done](const char* name, std::function<void()> work) {
        return taskSpawn(name, 100, 0, 65536, [&done, work] {
            for (; !done; usleep(50))
                work();
            return 0;
        });
    };
    store->setValue_ushort(eDATA_NVHIGHRTPPORT, FIRST, SET_BY_APP);
    std::vector<int> tasks{
        repeat("reader", [&] { EXPECT_GE(store->getValue_ushort(eDATA_NVHIGHRTPPORT), FIRST); }),
        repeat("writer", [this] { store->setValue_str(eDATA_CODECR, "G.722", SET_BY_APP); }),
    };
    // The request must arrive although the writer sets its text again about every 50 microseconds.
    EXPECT_TRUE(TaskMessage::receive(queue, 60s));

    const MachinePath temporary = phonePath("/VelorDir/customerdata/config.ini.new");
    // In the first round the save may hold 10000 while the commit writes 10001. If the older save
    // replaced the file last, the file would say 10000 after commit() had answered true. The ports
    // only rise, so the reader can expect at least FIRST throughout.
    for (uint16_t port = FIRST + 1; port <= FIRST + COMMITS; ++port) {
        std::atomic<bool> saved{false};
        const int saving = taskSpawn("tConfig", 100, 0, 65536, [&] {
            EXPECT_TRUE(store->writeFlash());
            saved = true;
            return 0;
        });
        // When the temporary file exists, that save has already read its values, and does not include the following
        // change.
        while (!saved && !std::filesystem::exists(temporary))
            std::this_thread::yield();
        store->setValue_ushort(eDATA_NVHIGHRTPPORT, port, SET_BY_APP);
        EXPECT_TRUE(store->commit());
        // Both writers must be finished before the file is read. The task also uses this round's
        // flag, which must not go out of scope earlier.
        taskJoin(saving, WAIT_FOREVER);
        const auto written = readSettingsFile();
        EXPECT_TRUE(written && written->at(0).value == SettingValue(uint32_t{port})) << port;
    }
    done = true;
    for (int task : tasks)
        taskJoin(task, WAIT_FOREVER);
    // The queue is taken away from the task number before it is deleted, so that no later message
    // is sent to it.
    setTaskMsgQId(TASK_CONFIG, 0);
    msgQDelete(queue);
}

TEST_F(StoreThreadsTest, asksForTheFileFiveSecondsAfterTheLastChange) {
    int queue = msgQCreate(10);
    setTaskMsgQId(TASK_CONFIG, queue);
    ASSERT_TRUE(store->commit());
    store->setValue_ushort(eDATA_SPEAKERVOLUME, 5, SET_BY_APP);
    taskDelay(500ms);
    // Taken just before the second change, so it cannot pass later than five seconds after that
    // change. A timer that still counted from the first change would send about 4.5 seconds after
    // the second, and the deadline would not have passed.
    const Deadline quietEnough = Deadline::in(5s);
    store->setValue_ushort(eDATA_SPEAKERVOLUME, 6, SET_BY_APP);
    EXPECT_TRUE(TaskMessage::receive(queue, 60s).value().is(SAVE_SETTINGS));
    EXPECT_TRUE(quietEnough.passed());
    setTaskMsgQId(TASK_CONFIG, 0);
    msgQDelete(queue);
}

// Two tasks assign in opposite directions, list 0 from 1 and list 1 from 0. If an assignment held
// its own lock while it waited for the other, the tasks could block each other.
TEST_F(StoreThreadsTest, listsMayBeCopiedOntoEachOtherWhileTheyAreRead) {
    CServerList lists[2];
    lists[0].setFromString("first.example");
    std::vector<int> tasks;
    for (int own : {0, 1}) {
        tasks.push_back(taskSpawn("copier", 100, 0, 65536, [&lists, own] {
            for (int i = 0; i < 2000; ++i) {
                lists[own] = lists[1 - own];
                lists[own].clear();
                lists[own].setFromString("10.0.0.1");
                lists[1 - own].setInUseByIPv4(0x0A000001);
                // The other task may just have cleared this list, so finding no server is allowed.
                // A server that is found must have its text.
                auto server = lists[1 - own].getNth(1);
                EXPECT_TRUE(!server || !server->ipStr.empty());
            }
            return 0;
        }));
    }
    // The limit of 60 seconds turns a deadlock into a failed test instead of a test that never
    // ends.
    for (int task : tasks)
        EXPECT_EQ(taskJoin(task, 60s), 0) << "they wait for each other";
}

}  // namespace
