// What ThreadSanitizer is to see of the task layer; in every other build this is nothing.
//
// Each task sends messages, starts timers and logs. By the locks behind that, all that two tasks do would seem to come
// in an order, and hardly a race between them would be found. So these locks are hidden, and only the order that others
// may rely on is shown: who gets a message comes after who has sent it.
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

    // What the thread has done so far comes before what another does once it has called comesAfter with the same place.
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
    HiddenFromThreadSanitizer() {}  // declared, or the compiler takes a guard for an unused variable
    static void comesBefore(const void*) {}
    static void comesAfter(const void*) {}
};

#endif
