#include "application/calllog/callLogTask.h"

#include "application/53xx/phone/phoneQuestions.h"
#include "application/calllog/callLogApp.h"
#include "core/messages/inbox.h"

int tCallLog() {
    CallLogApp app;
    return Inbox(TASK_CALLLOG)
        .serve({.initialise = CallLogApp::takeLamp,
                .take = [&](const TaskMessage& message) { return app.take(message); },
                .deafUntilInitialised = true});
}

void answerCallLogQuestions() {
    redialListLength.answerWith([] { return static_cast<int>(CCallLogData::instance().redialCount()); });
}
