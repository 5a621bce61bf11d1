// The UI manager at work between applications that the test plays: what they get stands in their queues.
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
#include "tests/support/greeting.h"
#include "tests/support/temporaryRoot.h"

class PhoneTasks {
public:
    PhoneTasks() {
        setPhoneRoot(m_root.path());
        // As short as the shortest of the phone.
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

    // What the task gets next, in a few words; empty when nothing comes for the given time.
    std::string next(int task, Deadline deadline = 5s) {
        auto message = TaskMessage::receive(m_queues[task], deadline);
        while (message && message->is(PHONE_TIMER))  // a call's, which run out when the test takes long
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

    // Waits until the UI manager has handled all that was sent to it; answers what the task got meanwhile.
    std::string soFar(int task) {
        waitUntilCaughtUp(TASK_UIMGR);
        std::string all;
        for (std::string one; !(one = next(task, NO_WAIT)).empty();)
            all += (all.empty() ? "" : ", ") + one;
        return all;
    }
    // For the first application of a test: nobody has to give way.
    void bringToFront(int application) {
        noteKeyPress();  // as its user does
        requestFocus(application, application);
        if (next(taskOfApplication(application)) != "in")
            throw std::runtime_error("it does not get the screen");
    }
    void acknowledge() { acknowledgeFocus(m_lastFocus); }  // the last message about the focus

    // By message, as the production test does it: in order with the other messages of the test.
    static void stroke(int key) { sendToTask(TASK_UIMGR, KEY_STROKE, {key}); }
    // By the keypad.
    static bool move(int key, bool pressed) { return moveDeskKey({numberOfKeyCode(key), pressed}); }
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

// States of the phone application, for as long as these live.
struct LockedStation {
    LockedStation() { CPhoneScreen::GetInstance().setStationLocked(true); }
    ~LockedStation() { CPhoneScreen::GetInstance().setStationLocked(false); }
};

struct RingingCall {
    RingingCall() {
        CCallMgr::SetBtnLabel(0, CALL_APPEARANCE, octetsOf("201"), CCallMgr::LabelSource::stimulus);
        CCallMgr::SwLampMsg(addressOf(0), LampRate::ringing, LampKind::status);
    }
    ~RingingCall() { CCallMgr::ResetAllCAs(); }

    static constexpr uint8_t CALL_APPEARANCE = 0x08;
};
