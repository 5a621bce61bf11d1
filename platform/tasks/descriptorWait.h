// How a task waits for sockets and other descriptors. Each wait ends at its deadline, and when the task is asked to
// end. A descriptor that has failed or was closed by its peer counts as ready: the next call on it tells more.
#pragma once

#include <optional>
#include <vector>

#include "platform/tasks/deadline.h"

// 1 ready, 0 out of time, -1 when the task is asked to end.
int waitReadable(int descriptor, Deadline deadline);
int waitWritable(int descriptor, Deadline deadline);

// Those that are readable: none at the deadline, and no list at all when the task is asked to end. Negative
// descriptors are passed over. A queue takes part through msgQDescriptor; a task with an Inbox lets that wait.
std::optional<std::vector<int>> waitAnyReadable(const std::vector<int>& descriptors, Deadline deadline);

// Readable while the queue holds a message, and once it is deleted. It belongs to the queue. -1 for a stale id.
int msgQDescriptor(int queue);
