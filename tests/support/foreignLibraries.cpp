// Qt and the font libraries are not built for ThreadSanitizer, which therefore does not see how they guard their data.
#include <QThreadPool>

// Qt hands large areas to threads of its own, unless it already runs in one of them. Told so, it draws in the task that
// asked for it, where every access can be checked.
bool QThreadPool::contains(const QThread*) const {
    return true;
}

// Qt's conditions are out of use at the end. The font libraries make their tables on first use, in whichever task comes
// first: the window's own labels are not drawn under the display lock.
extern "C" const char* __tsan_default_suppressions() {
    return "race:QWaitCondition::~QWaitCondition\n"
           "race:libfontconfig.so\n"
           "race:libharfbuzz.so\n";
}
