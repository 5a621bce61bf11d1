// Hides the locks of the task layer from ThreadSanitizer. In every other build this does nothing.
//
// ThreadSanitizer finds a race when no lock puts two accesses in an order. But all tasks send messages, start timers
// and log, and the locks inside these functions would put nearly everything in an order. So they are hidden. What tasks
// may rely on is shown to it instead: the receiver of a message runs after its sender.
#pragma once

#ifdef __SANITIZE_THREAD__

extern "C" {
void AnnotateIgnoreSyncBegin(const char* file, int line);
void AnnotateIgnoreSyncEnd(const char* file, int line);
void AnnotateIgnoreReadsBegin(const char* file, int line);
void AnnotateIgnoreReadsEnd(const char* file, int line);
void AnnotateIgnoreWritesBegin(const char* file, int line);
void AnnotateIgnoreWritesEnd(const char* file, int line);
void AnnotateHappensBefore(const char* file, int line, const volatile void* place);
void AnnotateHappensAfter(const char* file, int line, const volatile void* place);
}

// While such an object exists, ThreadSanitizer ignores the locks and the memory accesses of its thread.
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

    // Everything that a thread did before comesBefore(place) happened before what another thread does after
    // comesAfter(place). Call both only while such an object exists in the thread.
    static void comesBefore(const void* place) {
        show();
        AnnotateHappensBefore(__FILE__, __LINE__, place);
        hide();
    }
    static void comesAfter(const void* place) {
        show();
        AnnotateHappensAfter(__FILE__, __LINE__, place);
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
    HiddenFromThreadSanitizer() {}  // without it, the compiler would warn of unused variables
    static void comesBefore(const void*) {}
    static void comesAfter(const void*) {}
};

#endif
