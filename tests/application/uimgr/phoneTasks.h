// Runs the task "tUIMgr" for tests of the UI manager. The applications do not run: the test reads their messages from
// their queues.
#pragma once

#include <map>
#include <stdexcept>
#include <string>

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/phoneTimers.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/uiManagerTask.h"
#include "core/keys/keypadKeys.h"
#include "core/messages/applicationIds.h"
#include "core/messages/keyPress.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/everyTask.h"
#include "manager/graphics/screen/viewManager.h"
#include "platform/board/keypad.h"
#include "platform/files/phonePath.h"
#include "tests/support/caughtUp.h"
#include "tests/support/temporaryRoot.h"

class PhoneTasks {
public:
    PhoneTasks() {
        setPhoneRoot(m_root.path());
        // The queues are as short as the shortest one in the phone.
        for (const int task : {TASK_UIMGR, TASK_STATUSAPP, TASK_PHONE, TASK_CALLLOG, TASK_ADDRBK, TASK_OPTIONS,
                               TASK_CRAFT, TASK_AUDIO, TASK_WBMONITOR, TASK_ALERT})
            setTaskMsgQId(task, m_queues[task] = msgQCreate(50));
        m_manager = taskSpawn("tUIMgr", 149, 0, 0, tUIMgr);
        const int ready = semBCreate(0, 0);
        sendToTask(TASK_UIMGR, SYSTEM_INIT, {ready});
        if (semTake(ready, 5s) != 0)
            throw std::runtime_error("tUIMgr does not start");
        semDelete(ready);
    }
    ~PhoneTasks() {
        sendToTask(TASK_UIMGR, SHUTDOWN);
        taskJoin(m_manager, WAIT_FOREVER);
        for (const auto& [task, queue] : m_queues) {
            msgQDelete(queue);
            setTaskMsgQId(task, 0);
        }
        CViewManager::getInstance()->reset();  // the next test has another display
    }

    // Returns the next message to a task in a few words, such as "press Ok", or "in", "out" and "lent" for the focus.
    // "lent" means that the application will get the focus back. Returns an empty string if no message arrives in time.
    std::string next(int task, Deadline deadline = 5s) {
        auto message = TaskMessage::receive(m_queues[task], deadline);
        while (message && message->is(PHONE_TIMER))  // skips call timers, which expire if the test is slow
            message = TaskMessage::receive(m_queues[task], deadline);
        if (!message)
            return "";
        for (const auto& [kind, verb] :
             {std::pair{KEY_PRESSED, "press "}, {KEY_RELEASED, "release "}, {KEY_STROKE, "stroke "}})
            if (const auto key = message->get(kind))
                return verb + keyName(key->keyCode);
        if (const auto focus = message->get(FOCUS_SET)) {
            m_lastFocus = *focus;
            return focus->gained ? "in" : focus->pending ? "lent" : "out";
        }
        if (const auto reply = message->get(TEXT_MODE_REPLY))
            return reply->result == 0 ? "editor granted" : "editor refused";
        if (message->is(TEXT_MODE_WITHDRAWN))
            return "editor off";
        return named(MessageKind<>{message->header().nType, message->header().nSubType});
    }
    static std::string named(auto kind) { return std::to_string(kind.type) + "/" + std::to_string(kind.subType); }

    // Waits until the UI manager has handled all its messages, and returns those that the task has received so far.
    std::string soFar(int task) {
        waitForQueuedMessages(TASK_UIMGR);
        std::string all;
        for (std::string one; !(one = next(task, NO_WAIT)).empty();)
            all += (all.empty() ? "" : ", ") + one;
        return all;
    }
    // Gives an application the focus. Use it at the start of a test, while no other application has to lose the focus.
    void bringToFront(int application) {
        recordKeyPress();  // as if a user had opened the application
        requestFocus(application, application);
        if (next(taskOfApplication(application)) != "in")
            throw std::runtime_error("it does not get the screen");
    }
    void acknowledge() { acknowledgeFocus(m_lastFocus); }  // acknowledges the last focus message

    // Presses a key by sending a message, so that it stays in order with the other messages of the test.
    static void stroke(int key) { sendToTask(TASK_UIMGR, KEY_STROKE, {key}); }
    // Presses or releases a key of the keypad. Returns false if no task is reading the keypad.
    static bool move(int key, bool pressed) { return simulateKey({linuxKeyOf(key), pressed}); }
    static void tap(int key) {
        if (!move(key, true) || !move(key, false))
            throw std::runtime_error("the keypad is not read");
    }

    static std::string keyName(int code) {
        for (const KeypadKey& key : keypadKeys())
            if (key.code == code)
                return key.name;
        return std::to_string(code);
    }

private:
    TemporaryRoot m_root;
    std::map<int, int> m_queues;
    int m_manager = 0;
    FocusSetMsg m_lastFocus;
};

// Locks the station, or lets a call ring, for the lifetime of the object.
struct LockedStation {
    LockedStation() { CPhoneScreen::GetInstance().onStationLock(true); }
    ~LockedStation() { CPhoneScreen::GetInstance().onStationLock(false); }
};

struct RingingCall {
    RingingCall() {
        CCallMgr::SetBtnLabel(0, CALL_APPEARANCE, octetsOf("201"), CCallMgr::LabelSource::stimulus);
        CCallMgr::SwLampMsg(addressOf(0), LampRate::ringing, LampKind::status);
    }
    ~RingingCall() { CCallMgr::ResetAllCAs(); }

    static constexpr uint8_t CALL_APPEARANCE = 0x08;
};
