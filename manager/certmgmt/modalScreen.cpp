/*
 * Turns key presses that arrive in another task into a blocking call. The key handler posts an
 * answer to a queue, on which the caller's loop waits while it shows or hides the screen.
 */
#include "manager/certmgmt/modalScreen.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/messages/taskMessage.h"

Answer showUntilAnswered(const StatusScreenPointer& screen, ScreenPriority priority,
                         Answer (*answerFor)(int keyClass, int id), bool (*isUserBusy)(),
                         const std::function<bool()>& isObsolete) {
    constexpr auto POLL_INTERVAL = 500ms;
    static constexpr MessageKind<Answer> ANSWERED{mtSTATUSAPP};
    const int queue = msgQCreate(1);
    screen->setKeyHandler([=](int keyClass, int id) {
        if (const Answer answer = answerFor(keyClass, id); answer != Answer::none)
            TaskMessage(ANSWERED, answer).send(queue);  // the queue has room for one message: later answers are dropped
    });
    std::optional<TaskMessage> message;
    // The wait is the loop's last step, so an answer ends the loop at once, and the other
    // conditions are checked again after at most 500 ms without one.
    for (bool isShown = false; !message && !isObsolete() && !taskStopRequested();
         message = TaskMessage::receive(queue, POLL_INTERVAL)) {
        const bool mayShow = !isUserBusy();
        if (mayShow && !isShown)
            displayStatusAppScreenMsg(screen, priority);
        else if (!mayShow && isShown)
            removeStatusAppScreenMsg(screen);
        // Remembered so that the screen is displayed or removed only when the user's state
        // changes, not at each poll.
        isShown = mayShow;
    }
    removeStatusAppScreenMsg(screen);
    msgQDelete(queue);
    return message ? message->get(ANSWERED).value_or(Answer::no) : Answer::no;
}
