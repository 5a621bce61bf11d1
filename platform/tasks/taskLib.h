// Tasks, semaphores, message queues and one-shot timers: the thread-safe functions on which the whole phone is built.
//
// A task is a thread with a name and a priority. Tasks, semaphores, queues and timers have positive ids. The id of a
// deleted object is stale: functions return -1 for it. Blocking functions take a Deadline or a duration, such as 250ms.
// Unless a comment says otherwise, functions return -1 on failure, else 0 or more; errnoGet() returns the reason.
//
// No task is killed. taskDelete tells a task to stop, and the task's own loop must then return. To make it notice,
// these functions fail in that task from then on:
//
// - msgQReceive and taskDelay;
// - semTake on a binary semaphore that was created empty, since that is an event;
// - waits for sockets and other descriptors (descriptorWait.h);
// - msgQSend, if the queue is full and it would block.
//
// semTake on a mutex, or on a binary semaphore that was created full, still waits for the lock.
#pragma once

#include <any>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>

#include "platform/tasks/deadline.h"

// errnoGet() returns the last error of a function in this header in the calling thread.
constexpr int S_memLib_NOT_ENOUGH_MEMORY = 0x110001;  // too many timers or queues
constexpr int S_objLib_OBJ_TIMEOUT = 0x3d0004;   // the deadline has passed; with NO_WAIT, the call would have blocked
constexpr int S_objLib_OBJ_ID_ERROR = 0x3d0001;  // a stale id, or the object was deleted during the wait
constexpr int S_objLib_OBJ_UNAVAILABLE = 0x3d0002;  // an invalid argument, too many tasks, or semGive without the mutex
constexpr int S_taskLib_STOP_REQUESTED = 0x3d00ff;  // the calling task has been told to stop
int errnoGet();
void errnoSet(int code);

// --- Tasks ---
using TaskBody = std::function<int()>;  // the result is ignored
// Starts a task and returns its id. Priorities are from 0 (highest) to 255. Options and stack size are ignored.
int taskSpawn(const std::string& name, int priority, int options, int stackBytes, TaskBody body);
int taskDelete(int task);  // tells the task to stop; does not block
// Blocks until the task has ended. Returns -1 if it is still running at the deadline, if it is the caller, or if the id
// was never that of a task. The caller must hold no lock that the task may need.
int taskJoin(int task, Deadline deadline);
// Ends the calling task after unwinding its stack. The code is ignored.
[[noreturn]] void taskExit(int code);
int taskDelay(Deadline deadline);           // sleeps; with NO_WAIT, only yields to another task
int taskIdSelf();                           // 0 if the caller is not a task, for example in a timer routine
std::string taskName(int task);             // empty for a stale id
int taskNameToId(const std::string& name);  // also -1 if that task has been told to stop
int taskPrioritySet(int task, int priority);
int taskPriorityGet(int task);
bool taskStopRequested();  // true if the calling task has been told to stop
int taskStopDescriptor();  // readable once the calling task has been told to stop; -1 if the caller is not a task

// One recursive lock for all tasks. Tasks that do not call taskLock keep running.
int taskLock();
int taskUnlock();

// --- Clock ---
uint32_t tickGet();  // hundredths of a second since startup, for logs; use a Deadline to measure time

// --- Semaphores ---
// semBCreate and semMCreate never fail: if there are too many semaphores, the process aborts.
enum { SEM_Q_FIFO = 0, SEM_Q_PRIORITY = 1, SEM_DELETE_SAFE = 4, SEM_INVERSION_SAFE = 8 };
enum { SEM_EMPTY = 0, SEM_FULL = 1 };
// A binary semaphore: an event if created with SEM_EMPTY, a lock with SEM_FULL. Wakes the waiting tasks in FIFO order,
// or by priority with SEM_Q_PRIORITY. The other options are ignored.
int semBCreate(int options, int initiallyFull);
int semMCreate(int options);  // a recursive mutex; the options are ignored
int semTake(int sem, Deadline deadline);
int semGive(int sem);    // releases a lock, or signals an event. Several pending events become one
int semFlush(int sem);   // wakes all tasks that wait for a binary semaphore; -1 for a mutex
int semDelete(int sem);  // waiting tasks get -1

// --- Message queues ---
enum { MSG_PRI_NORMAL = 0, MSG_PRI_URGENT = 1 };  // urgent messages go to the front of the queue
int msgQCreate(int maxMessages);                  // 0 on failure
// A message is a value of any copyable type. Tasks send messages through core/messages/sendToTask.h. While the
// queue is full, msgQSend blocks until the deadline.
int msgQSend(int queue, std::any message, Deadline deadline, int priority = MSG_PRI_NORMAL);
int msgQReceive(int queue, std::any& message, Deadline deadline);
int msgQNumMsgs(int queue);
int msgQDelete(int queue);

// --- One-shot timers ---
// Routines run on one thread for all timers, which is not a task. They must not block, but only send messages, give
// semaphores or start timers. wdCancel and wdDelete do not wait for a routine that is already running: pass an id or a
// number as `argument`, and not a pointer to an object that may be deleted meanwhile.
using WdRoutine = void (*)(intptr_t argument);
int wdCreate();  // 0 on failure
// Restarts a timer that is already running.
int wdStart(int timer, Deadline expiry, WdRoutine routine, intptr_t argument);
int wdCancel(int timer);
int wdDelete(int timer);

struct WdCounts {
    uint32_t routinesRun;
    uint32_t failedWaits;  // kernel errors while the timer thread waited
};
WdCounts wdCounts();  // since startup

// --- Start ---
// Starts the first task, "ROOT", and returns. Aborts the process on failure.
void kernelInit(TaskBody root, int rootStackBytes);
// For developers: how often the console reports tasks that wait for a binary semaphore without a deadline. 0: never.
void kitSetWaitReportPeriod(std::chrono::seconds period);
