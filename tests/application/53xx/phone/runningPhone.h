// Runs the phone application with its task "tPhone". A user is logged in, with three call appearances and one feature
// button. The fixture also stands in for registration. Only one instance may exist at a time.
#pragma once

#include <string>
#include <vector>

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/phoneDelegates.h"
#include "application/53xx/phone/phoneTask.h"
#include "core/locks/bootSemaphores.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/uiManager.h"
#include "core/product/modelType.h"
#include "tests/manager/graphics/screenTest.h"
#include "tests/manager/graphics/temporarySettings.h"
#include "tests/support/caughtUp.h"

class RunningPhone : public CallServerDelegate {
public:
    static constexpr uint8_t APPEARANCE = LABEL_IN_UTF8 | LABEL_OF_APPEARANCE | LABEL_MAY_BE_CHANGED;
    static constexpr uint8_t FEATURE = LABEL_IN_UTF8 | LABEL_MAY_BE_CHANGED;

    RunningPhone() {
        eModelType = MODELTYPE5341;
        makeBootSemaphores();
        for (const int task : {TASK_PHONE, TASK_PPARSE, TASK_CALLLOG, TASK_ADDRBK, TASK_REMOTEAPP})
            emptyQueue(task);
        callServerDelegate.bind(this);
        sendToTask(TASK_PHONE, SYSTEM_INIT, {});
        m_task = taskSpawn("tPhone", 150, 0, 0, tPhone);
        clearLastUser();
        for (const int index : {0, 1, 2})
            label(index, APPEARANCE, "201");
        label(3, FEATURE, "Send All");
        sendToTask(TASK_PHONE, FOCUS_SET, {.application = 4, .gained = true});
        waitForQueuedMessages(TASK_PHONE);
    }
    ~RunningPhone() override {
        sendToTask(TASK_PHONE, SHUTDOWN);
        taskJoin(m_task, WAIT_FOREVER);
        callServerDelegate.bind(nullptr);
        endScreens();
    }

    bool sendsCallStates() override { return true; }
    bool isDisconnected() override { return serverIsAway; }
    bool serverIsAway = false;

    static void label(int index, uint8_t flags, std::string_view text) {
        CCallMgr::SetBtnLabel(index, flags, octetsOf(text), CCallMgr::LabelSource::registration);
    }
    static void display(std::string_view text, bool utf8 = true) { CCallMgr::DcpE3msg(octetsOf(text), utf8); }
    static CCaFb button(int index) {
        CallLock lock;
        return callModel().buttons[index];
    }

    // Returns the contents of all messages of this kind in the task's queue, and empties the queue.
    template <typename Content>
    static std::vector<Content> received(int task, MessageKind<Content> kind) {
        std::vector<Content> contents;
        while (const auto message = TaskMessage::receive(getTaskMsgQId(task), NO_WAIT))
            if (const auto content = message->get(kind))
                contents.push_back(*content);
        return contents;
    }

private:
    // Also clears the calls and labels that earlier tests have left.
    static void clearLastUser() {
        {
            CallUpdateLock lock;
            callModel().buttons.model = {};
        }
        CCallMgr::forbidLabelRestore();
        sendToTask(TASK_PHONE, USER_LOGGED_OFF);
        sendToTask(TASK_PHONE, NEW_USER_LOGGED_IN);
        waitForQueuedMessages(TASK_PHONE);
    }

    // Timers started by an earlier test may have sent messages.
    static void emptyQueue(int task) {
        if (getTaskMsgQId(task) == 0)
            setTaskMsgQId(task, msgQCreate(100));
        while (TaskMessage::receive(getTaskMsgQId(task), NO_WAIT)) {
        }
    }

    TemporarySettings m_settings;
    int m_task = 0;
};
