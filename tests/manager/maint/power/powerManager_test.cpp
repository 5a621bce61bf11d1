/*
 * Plays supply changes, modules and notices to one power manager and checks its grants, its sum of
 * needed power and its warnings. The tests call handle() and check() themselves, so nothing
 * happens between two calls and the time moves only when check() moves it. Grants are read from
 * the module manager's queue, while the sum and the notice are asked of the manager directly.
 * Queues, USB port and power source are shared by the whole process, so the fixture puts them in
 * order again after each test.
 */
#include "manager/maint/power/powerManager.h"

#include <gtest/gtest.h>

#include "core/locks/bootSemaphores.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/moduleManager.h"
#include "core/product/modelType.h"
#include "manager/data/setting.h"
#include "manager/usb/usbPort.h"
#include "platform/board/power.h"
#include "platform/tasks/taskLib.h"

using namespace std::chrono_literals;

namespace {

constexpr int STANDARD = 1, LRV24 = 13;

// Calls the power manager directly, without its queue, at simulated times.
class Power : public testing::Test {
protected:
    // The queues must exist before start(), since the manager's messages go through them. The
    // check five seconds later takes the manager past its start, so that a test begins in a
    // settled state.
    Power() {
        usbHostPortFlag = true;
        makeBootSemaphores();
        for (const int task : {TASK_POWERMANAGER, TASK_MODMGR, TASK_STATUSAPP, TASK_ALERT})
            setTaskMsgQId(task, msgQCreate(100));
        manager.start(now);
        check(5s);
    }
    ~Power() override {
        // The same four tasks as in the constructor. Setting the id to 0 marks the queue as
        // absent, where the old id would name a deleted one.
        for (const int task : {TASK_POWERMANAGER, TASK_MODMGR, TASK_STATUSAPP, TASK_ALERT}) {
            msgQDelete(getTaskMsgQId(task));
            setTaskMsgQId(task, 0);
        }
        UsbPort::instance().onDeviceRemoved();
        plugPower(POWER_OF_CLASS_3);
    }

    // Moves the stored time first and then passes it on, so successive calls see ever later times.
    void check(std::chrono::seconds later = 1s) { manager.check(now += later); }
    // The message holds module, kind, need in that order, unlike the parameters here. A need of 0
    // stands for a module that tells none.
    void plug(int module, int need = 0, int kind = STANDARD) {
        manager.handle(TaskMessage(MODULE_WANTS_POWER, {module, kind, need}));
    }
    void pull(int module) { manager.handle(TaskMessage(MODULE_GONE, module)); }
    // Empties the module manager's queue and drops what is not a grant, so a second call returns
    // only the grants made since the first.
    std::vector<int> powered() {
        std::vector<int> modules;
        while (const auto message = TaskMessage::receive(getTaskMsgQId(TASK_MODMGR), NO_WAIT))
            if (const auto module = message->get(MODULE_GETS_POWER))
                modules.push_back(*module);
        return modules;
    }

    CPowerManager manager;
    CPowerManager::Clock::time_point now = CPowerManager::Clock::now();
};

TEST_F(Power, GoesToModulesWhileTheSupplySuffices) {
    plug(1);
    plug(2, 450);
    plug(3, 451);  // more than a standard module can need
    EXPECT_EQ(powered(), (std::vector{1, 2, 3}));
    // Module 1 tells no need and module 3 an impossible one, so both count as 90, while the 450 of
    // module 2 is taken as told.
    EXPECT_EQ(manager.GetPowerValue(), get_phone_power() + 90 + 450 + 90);
    // The new request of module 3 replaces its old one instead of adding to it. The same 450 that
    // a standard module may ask for counts as 135 for this kind.
    plug(3, 450, LRV24);
    EXPECT_EQ(manager.GetPowerValue(), get_phone_power() + 90 + 450 + 135);
    plugPower(POWER_OF_ADAPTER);
    EXPECT_EQ(manager.GetPowerValue(), 0);
}

TEST_F(Power, WarnsOfWhatTheUserCanDo) {
    const struct {
        PowerSource source;
        // The entry at index 0 belongs to module 1. A 0 means that no module is plugged there.
        int needs[3];
        PowerWarning warning;
    } CASES[] = {
        {POWER_OF_CLASS_1, {90, 0, 0}, PowerWarning::changeSwitch},
        {POWER_OF_CLASS_2, {90, 90, 90}, PowerWarning::none},
        {POWER_OF_CLASS_2, {450, 450, 90}, PowerWarning::addSupply},
        {POWER_OF_CLASS_3, {450, 450, 90}, PowerWarning::addSupply},
        {POWER_OF_ADAPTER, {450, 450, 90}, PowerWarning::none},
        {POWER_OF_ADAPTER, {450, 450, 450}, PowerWarning::removeDevices},
    };
    // The rows share one manager, so modules of the row before are still plugged. A 0 must
    // therefore pull its module, or an old need would count in this row.
    for (const auto& row : CASES) {
        plugPower(row.source);
        for (int module = 1; module <= 3; ++module)
            if (row.needs[module - 1])
                plug(module, row.needs[module - 1]);
            else
                pull(module);
        EXPECT_EQ(manager.notice().powerWarning, row.warning) << row.source << " " << row.needs[2];
    }
}

// On the weakest supply neither module gets power, and pulling one does not help the other. Once
// the supply is better, only module 2 may get a grant, since module 1 is gone.
TEST_F(Power, ComesToAWaitingModuleWhenAnotherIsPulled) {
    plugPower(POWER_OF_CLASS_1);
    plug(1);
    plug(2);
    EXPECT_EQ(powered(), std::vector<int>());
    pull(1);
    EXPECT_TRUE(manager.notice().isStillShort);
    plugPower(POWER_OF_CLASS_2);
    // No module sends a message after the supply has changed, so the manager finds the change in
    // its regular check.
    check();
    EXPECT_EQ(powered(), std::vector{2});
    EXPECT_FALSE(manager.notice().isShown());
}

TEST_F(Power, WarningReturnsAfterTheLockNotice) {
    plugPower(POWER_OF_CLASS_1);
    plug(1);
    const auto say = [&](const TaskMessage& message) { manager.handle(message); };
    const auto passOn = [&] {
        // No task runs here to read the manager's own queue, so the test hands over what waits
        // there until the queue is empty.
        while (const auto message = TaskMessage::receive(getTaskMsgQId(TASK_POWERMANAGER), NO_WAIT))
            say(*message);
    };
    say(TaskMessage(POWER_HELP_REQUESTED));
    manager.EnterScreenLock();
    passOn();
    EXPECT_TRUE(manager.notice().showsPhoneLocked);
    // The lock notice lies over the help page. The first closing removes the lock notice and shows
    // the help again, the second leads from the help to the warning.
    say(TaskMessage(POWER_NOTICE_CLOSED));
    EXPECT_FALSE(manager.notice().showsPhoneLocked);
    EXPECT_EQ(manager.notice().page, PowerNotice::help);
    say(TaskMessage(POWER_NOTICE_CLOSED));
    EXPECT_EQ(manager.notice().page, PowerNotice::warning);
    // Module 1 is still plugged when the switch is moved, which is why the page asks to unplug
    // first.
    movePowerSwitch();
    check();
    EXPECT_EQ(manager.notice().page, PowerNotice::unplugFirst);
}

TEST_F(Power, OfTheUsbPortFollowsItsSettingAndEndsAfterFaults) {
    EXPECT_TRUE(usbPortHasPower());
    UsbPort::instance().onDeviceAdded(142);
    check();
    EXPECT_TRUE(UsbPort::instance().supply().isOn);
    EXPECT_EQ(manager.GetPowerValue(), get_phone_power() + 142);
    // With a limit of 2 the port keeps its power after the first fault and loses it after the
    // second, hence the expected !isLast.
    setSetting<eDATA_USBPOWER_FLT>(2);
    for (const bool isLast : {false, true}) {
        UsbPort::instance().onPowerFailure();
        check();
        EXPECT_EQ(usbPortHasPower(), !isLast);
    }
    EXPECT_FALSE(UsbPort::instance().supply().isOn);
    // Closing the notice gives the port its power back without a new device or a check().
    manager.handle(TaskMessage(POWER_NOTICE_CLOSED));
    EXPECT_TRUE(usbPortHasPower());

    UsbPort::instance().onDeviceAdded(5);
    // With 1 the port is dark on the present supply, even with a device of small need, and has
    // power on the adapter.
    setSetting<eDATA_USBPOWER>(1);
    check();
    EXPECT_FALSE(usbPortHasPower());
    plugPower(POWER_OF_ADAPTER);
    check();
    EXPECT_TRUE(usbPortHasPower());
    // The setting outlives this fixture, so later tests would otherwise run with 1.
    setSetting<eDATA_USBPOWER>(2);
}

}  // namespace
