// Hides the locks of the task layer from ThreadSanitizer. Has no effect in other builds.
//
// ThreadSanitizer reports a race if no lock orders two accesses. But all tasks send messages, start timers and log, so
// the locks inside these functions would order nearly everything, and hide real races. Only the order on which tasks
// may rely is shown to it: sending a message happens before receiving it.
#pragma once

#ifdef __SANITIZE_THREAD__

extern "C" {
void AnnotateIgnoreSyncBegin(const char* file, int line);
void AnnotateIgnoreSyncEnd(const char* file, int line);
void AnnotateIgnoreReadsBegin(const char* file, int line);
void AnnotateIgnoreReadsEnd(const char* file, int line);
void AnnotateIgnoreWritesBegin(const char* file, int line);
void AnnotateIgnoreWritesEnd(const char* file, int line);
void AnnotateHappensBefore(const char* file, int line, const volatile void* address);
void AnnotateHappensAfter(const char* file, int line, const volatile void* address);
}

// While such an object exists, ThreadSanitizer ignores the locks and memory accesses of its thread.
class HiddenFromThreadSanitizer {
public:
    HiddenFromThreadSanitizer() {
        if (depth++ == 0)
            hide();
    }
    ~HiddenFromThreadSanitizer() {
        if (--depth == 0)
            show();
    }
    HiddenFromThreadSanitizer(const HiddenFromThreadSanitizer&) = delete;
    HiddenFromThreadSanitizer& operator=(const HiddenFromThreadSanitizer&) = delete;

    // What a thread does before happensBefore(address) happens before what another thread does after
    // happensAfter(address). Call both only while the thread has such an object.
    static void happensBefore(const void* address) {
        show();
        AnnotateHappensBefore(__FILE__, __LINE__, address);
        hide();
    }
    static void happensAfter(const void* address) {
        show();
        AnnotateHappensAfter(__FILE__, __LINE__, address);
        hide();
    }

private:
    static void hide() {
        AnnotateIgnoreReadsBegin(__FILE__, __LINE__);
        AnnotateIgnoreWritesBegin(__FILE__, __LINE__);
        AnnotateIgnoreSyncBegin(__FILE__, __LINE__);
    }
    static void show() {
        AnnotateIgnoreSyncEnd(__FILE__, __LINE__);
        AnnotateIgnoreWritesEnd(__FILE__, __LINE__);
        AnnotateIgnoreReadsEnd(__FILE__, __LINE__);
    }

    inline static thread_local int depth = 0;
};

#else

struct HiddenFromThreadSanitizer {
    HiddenFromThreadSanitizer() {}  // avoids warnings about unused variables
    static void happensBefore(const void*) {}
    static void happensAfter(const void*) {}
};

#endif
