// The task "tQOS": RTCP for the stream in progress, and the end of that stream's crypto contexts.
//
// It reads the RTCP socket itself, in turn with its messages, so that no flood can fill its queue.
#pragma once

int tQOS();
