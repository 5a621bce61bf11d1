// Tasks, semaphores, message queues and one-shot timers: the calls every activity of the phone is built on.
//
// Every id is a positive 32-bit handle made of a table index and a generation, so that it fits into a message word and
// a stale one is an error (-1), never a crash. 0 names nothing. A wait takes a Deadline or a time: 250ms.
//
// No task is killed. taskDelete asks another task to end: from then on its msgQReceive, taskDelay, its waits for an
// event (a binary semaphore made empty) and its blocking reads answer -1, and its loop is expected to return. Waits for
// a lock (a mutex, or a binary semaphore made full) are never cut short. A msgQSend fails only if it would have to
// wait.
#pragma once

#include <any>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>

#include "platform/tasks/deadline.h"

// The calling task's error code after a call failed. It is also put into errno, but only this layer changes it.
constexpr int S_memLib_NOT_ENOUGH_MEMORY = 0x110001;  // no room for another timer or queue
constexpr int S_objLib_OBJ_TIMEOUT = 0x3d0004;        // also for NO_WAIT
constexpr int S_objLib_OBJ_ID_ERROR = 0x3d0001;       // no such object, or deleted while waiting for it
constexpr int S_objLib_OBJ_UNAVAILABLE = 0x3d0002;    // refused: a bad argument, a lock of another task, a full table
constexpr int S_taskLib_STOP_REQUESTED = 0x3d00ff;
int errnoGet();
void errnoSet(int code);

// --- Tasks ---
using TaskBody = std::function<int()>;
int taskSpawn(const std::string& name, int priority, int options, int stackBytes, TaskBody body);
int taskDelete(int task);  // asks it to end and returns at once
// Waits for its end; only for callers that hold no lock. 0, or -1 if it runs.
int taskJoin(int task, Deadline deadline);
[[noreturn]] void taskExit(int code);  // only for a task: ends it as if all its functions had returned
int taskDelay(Deadline deadline);
int taskIdSelf();                           // 0 outside of any task, as in a timer routine
std::string taskName(int task);             // empty for a stale id
int taskNameToId(const std::string& name);  // -1 when no such task runs, or it has been asked to end
int taskPrioritySet(int task, int priority);
int taskPriorityGet(int task);  // -1 for a stale id
bool taskStopRequested();       // whether the calling task has been asked to end
int taskStopDescriptor();       // readable once the calling task has been asked to end; -1 outside of any task

// One lock for all who must not be interrupted by one another; it does not stop the other tasks.
int taskLock();
int taskUnlock();

// --- Clock ---
uint32_t tickGet();  // hundredths of a second since the start: a stamp for logs, not a means to measure time

// --- Semaphores ---
enum { SEM_Q_FIFO = 0, SEM_Q_PRIORITY = 1, SEM_DELETE_SAFE = 4, SEM_INVERSION_SAFE = 8 };
enum { SEM_EMPTY = 0, SEM_FULL = 1 };
int semBCreate(int options,
               int initiallyFull);  // serves who has waited longest, or with SEM_Q_PRIORITY the most urgent
int semMCreate(int options);        // recursive and with priority inheritance, whatever the options
int semTake(int sem, Deadline deadline);
int semGive(int sem);
int semFlush(int sem);  // wakes everyone who waits
int semDelete(int sem);

// --- Message queues ---
enum { MSG_PRI_NORMAL = 0, MSG_PRI_URGENT = 1 };
int msgQCreate(int maxMessages);  // 0 on failure
// A queue carries whole values of any copyable type. Tasks use it through core/messages/.
int msgQSend(int queue, std::any message, Deadline forRoom, int priority = MSG_PRI_NORMAL);
int msgQReceive(int queue, std::any& message, Deadline deadline);
int msgQNumMsgs(int queue);
int msgQDelete(int queue);

// --- One-shot timers ---
// The routine runs on the timer thread, outside of any task. It gets an id or a number, never the address of something
// that can be deleted, and only posts messages, gives semaphores or starts timers. Cancelling or deleting a timer does
// not wait for a routine that has begun.
using WdRoutine = void (*)(intptr_t argument);
int wdCreate();                                                              // 0 on failure
int wdStart(int timer, Deadline end, WdRoutine routine, intptr_t argument);  // replaces an armed one
int wdCancel(int timer);
int wdDelete(int timer);

struct WdCounts {
    uint32_t routinesRun;
    uint32_t failedWaits;  // of the timer thread
};
WdCounts wdCounts();  // since start

// --- Start ---
void kernelInit(TaskBody root, int rootStackBytes);  // spawns "ROOT" with the given routine, or stops the process
// Of the report about tasks that wait for ever; 0 for none.
void kitSetWaitReportPeriod(std::chrono::seconds period);
