// The task "tQOS" sends and receives the reports on the quality of a call (RTCP). When the stream has ended, it also
// deletes the stream's encryption keys.
#pragma once

int tQOS();  // the body of the task; returns when the task must end
