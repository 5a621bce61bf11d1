// Qt and the font libraries are not built for ThreadSanitizer, which therefore does not see their synchronisation.
#include <QThreadPool>

// Qt paints large areas in its own thread pool, unless it already runs in one of those threads. This makes it believe
// so, and paint in the calling task, where every access can be checked.
bool QThreadPool::contains(const QThread*) const {
    return true;
}

// Qt's conditions are no longer used when they are destroyed. The font libraries create their tables on first use, in
// any task: the window's own labels are not drawn under the display lock.
extern "C" const char* __tsan_default_suppressions() {
    return "race:QWaitCondition::~QWaitCondition\n"
           "race:libfontconfig.so\n"
           "race:libharfbuzz.so\n";
}
