// Waits for sockets and other descriptors, until the deadline or until the calling task is told to stop.
//
// A descriptor is also ready if it has failed or its peer has closed it; the next read or write shows which. A negative
// descriptor is never ready.
#pragma once

#include <optional>
#include <vector>

#include "platform/tasks/deadline.h"

// Return 1 if the descriptor is ready, 0 at the deadline, or -1; errno is ECANCELED if the task has been told to stop.
int waitReadable(int descriptor, Deadline deadline);
int waitWritable(int descriptor, Deadline deadline);

// Returns the readable descriptors, an empty list at the deadline, or std::nullopt if the task has been told to stop or
// the wait has failed. To wait for a message queue as well, add its msgQDescriptor. A task with an Inbox
// (core/messages/inbox.h) uses Inbox::Handlers::descriptors instead.
std::optional<std::vector<int>> waitAnyReadable(const std::vector<int>& descriptors, Deadline deadline);

// Returns a descriptor that is readable while the queue holds a message, or -1 if there is no such queue or too many
// files are open. The queue owns it: do not close it, nor use it after msgQDelete, which ends a wait for it.
int msgQDescriptor(int queue);
