#include "core/timers/messageTimer.h"

#include <map>
#include <mutex>

#include "core/messages/keyPress.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr auto NEXT_TRY_FOR_ROOM = 20ms;

struct Order {
    Deadline end;  // Deadline::never() after the message has been sent
    int task;
    TaskMessage message;
    TaskMessage::Pending pending;
    KeyPress key = causingKeyPress;
};

// The orders by timer id. The timer thread gets the id, not a pointer, since the object may be destroyed meanwhile.
struct Orders {
    Mutex mutex;
    std::map<int, Order> byTimer;

    void withdraw(int timer) {
        if (const auto order = byTimer.extract(timer))
            *order.mapped().pending = false;
    }
};

Orders& orders() {
    static NeverDestroyed<Orders> all;
    return *all;
}

void expire(intptr_t argument) {
    const int timer = static_cast<int>(argument);
    std::lock_guard lock(orders().mutex);
    const auto found = orders().byTimer.find(timer);
    if (found == orders().byTimer.end() || !found->second.end.passed())
        return;  // the timer was cancelled or restarted at the last moment
    Order& order = found->second;
    causingKeyPress = order.key;
    if (order.message.send(getTaskMsgQId(order.task)))
        order.end = Deadline::never();
    else if (errnoGet() == S_objLib_OBJ_TIMEOUT)
        wdStart(timer, NEXT_TRY_FOR_ROOM, expire, timer);
    else
        orders().withdraw(timer);
}

}  // namespace

MessageTimer::~MessageTimer() {
    cancel();
    wdDelete(m_timer);
}

void MessageTimer::start(Deadline end, int task, TaskMessage message) {
    const auto pending = std::make_shared<std::atomic<bool>>(true);
    message.deliverOnlyWhile(pending);
    std::lock_guard lock(orders().mutex);
    orders().withdraw(m_timer);
    if (wdStart(m_timer, end, expire, m_timer) == 0)
        orders().byTimer.emplace(m_timer, Order{end, task, std::move(message), pending});
}

void MessageTimer::cancel() {
    std::lock_guard lock(orders().mutex);
    orders().withdraw(m_timer);
    wdCancel(m_timer);
}

bool MessageTimer::isRunning() const {
    std::lock_guard lock(orders().mutex);
    const auto found = orders().byTimer.find(m_timer);
    return found != orders().byTimer.end() && *found->second.pending;
}
