// The task "tQOS", which sends and receives the reports on call quality (RTCP). When a stream has ended, it also
// deletes the stream's encryption keys.
#pragma once

int tQOS();  // the entry point of the task; returns when the task has been told to stop
