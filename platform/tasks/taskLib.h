// Tasks, semaphores, message queues and one-shot timers. Everything in the phone is built on these functions.
//
// A task is a thread with a name and a priority. Tasks, semaphores, queues and timers are named by ids, which are
// positive numbers. An id whose object is gone is called stale: a function that gets one answers -1. A function that
// waits takes a Deadline or a time, such as 250ms. Unless a comment says otherwise, a function answers 0 or more when
// it has succeeded, and -1 when it has failed; errnoGet() tells why.
//
// No task is killed. taskDelete asks a task to end, and the task's own loop must then return. To make it notice, these
// functions fail in that task from then on:
//
// - msgQReceive and taskDelay;
// - semTake on a binary semaphore that was made empty, since such a semaphore stands for an event;
// - waits for sockets and other descriptors (descriptorWait.h);
// - msgQSend, if it would have to wait for room.
//
// semTake on a mutex, or on a binary semaphore that was made full, still waits for the lock.
#pragma once

#include <any>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>

#include "platform/tasks/deadline.h"

// errnoGet() answers why a function of this header has last failed in the calling task.
constexpr int S_memLib_NOT_ENOUGH_MEMORY = 0x110001;  // no room for another timer or queue
constexpr int S_objLib_OBJ_TIMEOUT = 0x3d0004;      // the deadline has passed; with NO_WAIT, it would have had to wait
constexpr int S_objLib_OBJ_ID_ERROR = 0x3d0001;     // a stale id, or the object was deleted during the wait
constexpr int S_objLib_OBJ_UNAVAILABLE = 0x3d0002;  // a bad argument, too many tasks, or semGive without the mutex
constexpr int S_taskLib_STOP_REQUESTED = 0x3d00ff;  // the calling task has been asked to end
int errnoGet();
void errnoSet(int code);

// --- Tasks ---
using TaskBody = std::function<int()>;  // the result means nothing
// Starts a task and answers its id. Priorities go from 0, the most urgent, to 255. Options and stack size are ignored.
int taskSpawn(const std::string& name, int priority, int options, int stackBytes, TaskBody body);
int taskDelete(int task);  // asks the task to end, and returns at once
// Waits until the task has ended. -1: the task still runs at the deadline, or is the caller; or the id was never that
// of a task. The caller must hold no lock that the task may need.
int taskJoin(int task, Deadline deadline);
// Ends the calling task as if all its functions had returned. The code means nothing.
[[noreturn]] void taskExit(int code);
int taskDelay(Deadline deadline);           // sleeps; with NO_WAIT it only lets another task run
int taskIdSelf();                           // 0 when the caller is no task, for example a timer routine
std::string taskName(int task);             // empty for a stale id
int taskNameToId(const std::string& name);  // -1 also when that task has been asked to end
int taskPrioritySet(int task, int priority);
int taskPriorityGet(int task);
bool taskStopRequested();  // the calling task has been asked to end
int taskStopDescriptor();  // becomes readable when the calling task is asked to end; -1 when the caller is no task

// One lock for all tasks, which its holder may take again. Tasks that do not call taskLock run on.
int taskLock();
int taskUnlock();

// --- Clock ---
uint32_t tickGet();  // hundredths of a second since the start, for logs; use a Deadline to measure time

// --- Semaphores ---
// semBCreate and semMCreate never fail: if there are too many semaphores, the process ends.
enum { SEM_Q_FIFO = 0, SEM_Q_PRIORITY = 1, SEM_DELETE_SAFE = 4, SEM_INVERSION_SAFE = 8 };
enum { SEM_EMPTY = 0, SEM_FULL = 1 };
// A binary semaphore. SEM_EMPTY makes it an event, SEM_FULL a lock. It first wakes the task that has waited longest;
// with SEM_Q_PRIORITY, the one with the most urgent priority. The other options change nothing.
int semBCreate(int options, int initiallyFull);
int semMCreate(int options);  // a mutex, which its holder may take again. The options change nothing
int semTake(int sem, Deadline deadline);
int semGive(int sem);    // gives back a lock, or reports an event. Events that nobody waits for count as one
int semFlush(int sem);   // lets all tasks go on that now wait for a binary semaphore; -1 for a mutex
int semDelete(int sem);  // tasks that wait for the semaphore get -1

// --- Message queues ---
enum { MSG_PRI_NORMAL = 0, MSG_PRI_URGENT = 1 };  // an urgent message goes before all that wait in the queue
int msgQCreate(int maxMessages);                  // 0 when it fails
// A queue carries whole values of any copyable type. Tasks send them by core/messages/sendToTask.h. `forRoom` is how
// long to wait if the queue is full.
int msgQSend(int queue, std::any message, Deadline forRoom, int priority = MSG_PRI_NORMAL);
int msgQReceive(int queue, std::any& message, Deadline deadline);
int msgQNumMsgs(int queue);  // how many messages wait in the queue
int msgQDelete(int queue);

// --- One-shot timers ---
// A routine runs on the one thread for all timers, and outside of any task. So it must only send messages, give
// semaphores or start timers. wdCancel and wdDelete do not wait for a routine that has begun: pass an id or a number as
// `argument`, and not the address of an object that may be deleted meanwhile.
using WdRoutine = void (*)(intptr_t argument);
int wdCreate();                                                              // 0 when it fails
int wdStart(int timer, Deadline end, WdRoutine routine, intptr_t argument);  // if it runs already, it starts anew
int wdCancel(int timer);
int wdDelete(int timer);

struct WdCounts {
    uint32_t routinesRun;
    uint32_t failedWaits;  // errors of the kernel while the timer thread waited
};
WdCounts wdCounts();  // since the phone's start

// --- Start ---
// Starts the first task, "ROOT", and returns. If that fails, the process ends.
void kernelInit(TaskBody root, int rootStackBytes);
// For developers: how often the console tells which tasks wait for a binary semaphore without a deadline. 0: never.
void kitSetWaitReportPeriod(std::chrono::seconds period);
