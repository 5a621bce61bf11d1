// Lets a task wait for sockets and other descriptors. Each wait ends at its deadline, and when the task is asked to
// end.
//
// A descriptor also counts as ready when it has failed or its peer has closed it. The next read or write tells which.
// A negative descriptor is never ready.
#pragma once

#include <optional>
#include <vector>

#include "platform/tasks/deadline.h"

// 1: ready. 0: the deadline has passed. -1 with errno: the task has been asked to end (ECANCELED), or the wait has
// failed.
int waitReadable(int descriptor, Deadline deadline);
int waitWritable(int descriptor, Deadline deadline);

// Returns those descriptors that are readable, or an empty list at the deadline. No value: the task has been asked to
// end, or the wait has failed. To wait for a message queue as well, add its msgQDescriptor. A task with an Inbox
// (core/messages/inbox.h) does not need this function.
std::optional<std::vector<int>> waitAnyReadable(const std::vector<int>& descriptors, Deadline deadline);

// A descriptor that is readable while the queue holds a message. Do not close it: it belongs to the queue. When the
// queue is deleted, a wait for the descriptor ends; do not use the descriptor afterwards. -1: there is no such queue,
// or the phone has too many files open.
int msgQDescriptor(int queue);
