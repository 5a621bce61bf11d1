#include "platform/tasks/task.h"

#include <sys/eventfd.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <utility>

#include "platform/console/console.h"
#include "platform/host/host.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/signalStack.h"
#include "platform/tasks/taskLib.h"

namespace {

thread_local Task* runningTask = nullptr;
thread_local int errorCode = 0;

struct TaskExit {};  // thrown by taskExit to unwind the task's stack

struct Start {
    std::shared_ptr<Task> task;
    TaskBody body;
    bool othersHaveCleanedUp = false;
};

void finishTask(void* argument);

pthread_key_t finishingKey() {
    static const pthread_key_t key = [] {
        pthread_key_t made{};
        pthread_key_create(&made, finishTask);
        return made;
    }();
    return key;
}

// Libraries clean up in the first round of the destructors of thread-specific data. The task ends in the second, so
// that a task that has joined it may exit the process.
void finishTask(void* argument) {
    auto* waiting = static_cast<Start*>(argument);
    if (!std::exchange(waiting->othersHaveCleanedUp, true) && pthread_setspecific(finishingKey(), waiting) == 0)
        return;
    const std::unique_ptr<Start> start(waiting);
    taskTable().remove(start->task->id);
    start->task->markFinished();
}

void* runTask(void* argument) {
    const SignalStack forFaults;
    auto* start = static_cast<Start*>(argument);
    Task* task = runningTask = start->task.get();
    pthread_setname_np(pthread_self(), task->name().substr(0, 15).c_str());
    task->kernelId = gettid();
    scheduleThread(task->kernelId, task->priority);
    try {
        start->body();
    } catch (const TaskExit&) {
    }
    start->body = nullptr;
    runningTask = nullptr;
    if (pthread_setspecific(finishingKey(), start) != 0)
        finishTask(start);
    return nullptr;
}

bool createThread(Start* start) {
    pthread_attr_t attributes;
    pthread_attr_init(&attributes);
    pthread_attr_setdetachstate(&attributes, PTHREAD_CREATE_DETACHED);
    pthread_attr_setstacksize(&attributes, host().taskStackBytes());
    pthread_t thread;
    const int error = pthread_create(&thread, &attributes, runTask, start);
    pthread_attr_destroy(&attributes);
    return error == 0;
}

}  // namespace

Task::Task(std::string name, int taskPriority)
    : priority(taskPriority), m_name(std::move(name)), m_stopDescriptor(eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK)) {}

Task::~Task() {
    if (m_stopDescriptor >= 0)
        close(m_stopDescriptor);
}

void Task::requestStop() {
    m_stop.store(true, std::memory_order_release);
    eventfd_write(m_stopDescriptor, 1);
    std::lock_guard lock(m_waitMutex);
    if (!m_waitsFor)
        return;
    std::lock_guard waitLock(*m_waitsUnder);
    m_waitsFor->notifyAll();
}

void Task::markFinished() {
    std::lock_guard lock(m_endMutex);
    m_finished = true;
    m_ended.notifyAll();
}

bool Task::waitUntilFinished(const Deadline& deadline) {
    std::lock_guard lock(m_endMutex);
    while (!m_finished && !deadline.passed())
        m_ended.wait(m_endMutex, deadline);
    return m_finished;
}

HandleTable<Task>& taskTable() {
    // Never destroyed: tasks still run at exit.
    static NeverDestroyed<HandleTable<Task>> table(HandleKind::task);
    return *table;
}

Task* currentTask() {
    return runningTask;
}

StoppableWait::StoppableWait(Mutex& mutex, Condition& condition)
    : m_task(runningTask), m_mutex(mutex), m_condition(condition) {
    if (!m_task)
        return;
    std::lock_guard lock(m_task->m_waitMutex);
    m_task->m_waitsUnder = &mutex;
    m_task->m_waitsFor = &condition;
}

StoppableWait::~StoppableWait() {
    if (!m_task)
        return;
    std::lock_guard lock(m_task->m_waitMutex);
    m_task->m_waitsFor = nullptr;
}

void scheduleThread(pid_t thread, int priority) {
    host().scheduleThread(thread, 98 - priority / 3);
}

int failWith(int code) {
    errnoSet(code);
    return -1;
}

int failWait() {
    return failWith(taskStopRequested() ? S_taskLib_STOP_REQUESTED : S_objLib_OBJ_TIMEOUT);
}

int noHandle(int code) {
    errnoSet(code);
    return 0;
}

int errnoGet() {
    return errorCode;
}

void errnoSet(int code) {
    errno = errorCode = code;
}

int taskSpawn(const std::string& name, int priority, int, int, TaskBody body) {
    if (priority < 0 || priority > LOWEST_PRIORITY || !body)
        return failWith(S_objLib_OBJ_UNAVAILABLE);
    auto task = std::make_shared<Task>(name, priority);
    if (task->stopDescriptor() < 0)
        return failWith(S_objLib_OBJ_UNAVAILABLE);
    const int id = taskTable().insert(task);
    if (id < 0)
        return failWith(S_objLib_OBJ_UNAVAILABLE);
    task->id = id;

    auto start = std::make_unique<Start>(Start{task, std::move(body)});
    if (!createThread(start.get())) {
        taskTable().remove(id);
        return failWith(S_objLib_OBJ_UNAVAILABLE);
    }
    start.release();  // the new thread owns it
    return id;
}

int taskDelete(int id) {
    const auto task = taskTable().find(id);
    if (!task)
        return failWith(S_objLib_OBJ_ID_ERROR);
    task->requestStop();
    return 0;
}

int taskJoin(int id, Deadline deadline) {
    const auto task = taskTable().find(id);
    if (!task)
        return taskTable().mayHaveBeenIssued(id) ? 0 : failWith(S_objLib_OBJ_ID_ERROR);
    if (task.get() == runningTask)
        return failWith(S_objLib_OBJ_UNAVAILABLE);
    return task->waitUntilFinished(deadline) ? 0 : failWith(S_objLib_OBJ_TIMEOUT);
}

void taskExit(int) {
    throw TaskExit();
}

int taskDelay(Deadline deadline) {
    if (deadline.passed())
        sched_yield();
    Mutex mutex;
    Condition condition;
    StoppableWait wait(mutex, condition);
    std::lock_guard lock(mutex);
    wait.until(deadline, [] { return false; });
    return taskStopRequested() ? failWith(S_taskLib_STOP_REQUESTED) : 0;
}

int taskIdSelf() {
    return runningTask ? runningTask->id : 0;
}

std::string taskName(int id) {
    const auto task = taskTable().find(id);
    return task ? task->name() : std::string();
}

int taskNameToId(const std::string& name) {
    const int id =
        taskTable().idOfFirst([&](const Task& task) { return task.name() == name && !task.stopRequested(); });
    return id == -1 ? failWith(S_objLib_OBJ_ID_ERROR) : id;
}

int taskPrioritySet(int id, int priority) {
    const auto task = taskTable().find(id);
    if (!task)
        return failWith(S_objLib_OBJ_ID_ERROR);
    if (priority < 0 || priority > LOWEST_PRIORITY)
        return failWith(S_objLib_OBJ_UNAVAILABLE);
    task->priority = priority;
    if (task->kernelId != 0)  // otherwise the task sets its priority itself when it starts
        scheduleThread(task->kernelId, task->priority);
    return 0;
}

int taskPriorityGet(int id) {
    const auto task = taskTable().find(id);
    return task ? task->priority.load() : failWith(S_objLib_OBJ_ID_ERROR);
}

bool taskStopRequested() {
    return runningTask && runningTask->stopRequested();
}

int taskStopDescriptor() {
    return runningTask ? runningTask->stopDescriptor() : -1;
}

void kernelInit(TaskBody root, int rootStackBytes) {
    if (taskSpawn("ROOT", 0, 0, rootStackBytes, std::move(root)) != -1)
        return;
    printLine("Error initializing the kernel step2");
    std::abort();
}
