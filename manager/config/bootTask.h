// The task "tBoot", which makes the phone's folders and queues and starts its tasks.
#pragma once

int tBoot();
