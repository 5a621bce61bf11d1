#include "application/calllog/callLogTask.h"

#include "application/53xx/phone/phoneDelegates.h"
#include "application/calllog/callLogApp.h"
#include "core/messages/inbox.h"
#include "core/process/reboot.h"

int tCallLog() {
    CallLogApp app;
    return Inbox(TASK_CALLLOG)
        .serve({.initialise = [&] { app.start(); },
                .handle = [&](const TaskMessage& message) { return app.handle(message); },
                .runTimers = [&] { return app.saveWhenDue(); },
                .requiresInit = true});
}

void bindCallLogDelegates() {
    redialListLength.bind([] { return static_cast<int>(CCallLogData::instance().redialCount()); });
    saveCallLog.bind([] { CCallLogData::instance().save(); });
}
