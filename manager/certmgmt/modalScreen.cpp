#include "manager/certmgmt/modalScreen.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/messages/taskMessage.h"

Answer showUntilAnswered(const StatusScreenPointer& screen, int priority, Answer (*meaningOf)(int keyClass, int id)) {
    static constexpr MessageKind<Answer> ANSWERED{mtSTATUSAPP};
    const int queue = msgQCreate(1);
    screen->setKeyHandler([=](int keyClass, int id) {
        if (const Answer answer = meaningOf(keyClass, id); answer != Answer::none)
            TaskMessage(ANSWERED, answer).send(queue);  // a second one finds no room, or no queue
    });
    displayStatusAppScreenMsg(screen, priority);
    const auto message = TaskMessage::receive(queue, Deadline::never());
    removeStatusAppScreenMsg(screen);
    msgQDelete(queue);
    return message ? message->get(ANSWERED).value_or(Answer::no) : Answer::no;
}
