#include "application/calllog/callLogTask.h"

#include "application/53xx/phone/phoneQuestions.h"
#include "application/calllog/callLogApp.h"
#include "core/messages/inbox.h"
#include "core/process/reboot.h"

int tCallLog() {
    CallLogApp app;
    return Inbox(TASK_CALLLOG)
        .serve({.initialise = [&] { app.start(); },
                .take = [&](const TaskMessage& message) { return app.take(message); },
                .doWhatIsDue = [&] { return app.saveWhenDue(); },
                .deafUntilInitialised = true});
}

void answerCallLogQuestions() {
    redialListLength.answerWith([] { return static_cast<int>(CCallLogData::instance().redialCount()); });
    saveCallLog.answerWith([] { CCallLogData::instance().save(); });
}
