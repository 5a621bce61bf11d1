#include "platform/board/modulePort.h"

#include <fcntl.h>
#include <stdlib.h>
#include <sys/eventfd.h>
#include <termios.h>

#include <atomic>
#include <filesystem>

#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

// The level of a wire, and a descriptor that becomes readable when it changes.
class Wire {
public:
    void set(int level) {
        if (m_level.exchange(level) != level)
            eventfd_write(m_changed, 1);
    }
    int takeLevel() {
        eventfd_t changes = 0;
        eventfd_read(m_changed, &changes);
        return m_level;
    }
    int descriptor() const { return m_changed; }

private:
    std::atomic<int> m_level{1};
    const int m_changed = eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC);
};

NeverDestroyed<Wire> grant;
NeverDestroyed<Wire> request;
std::atomic<int> ptyMaster{-1};  // the modules' end of the line, if the phone runs on a PC

MachinePath linePath() {
    return phonePath("/dev/ttyS2");
}

// Creates the line for a phone that runs on a PC. The master side stays open even if there is no module, since the
// phone would otherwise read an end of file. Fails without a root of the phone's own, since the link would then replace
// the PC's "/dev/ttyS2".
bool makePseudoTerminal() {
    if (!phoneHasOwnRoot())
        return false;
    if (ptyMaster >= 0)
        return true;
    Descriptor terminal(posix_openpt(O_RDWR | O_NOCTTY | O_NONBLOCK | O_CLOEXEC));
    char name[64];
    if (!terminal || grantpt(terminal.get()) != 0 || unlockpt(terminal.get()) != 0 ||
        ptsname_r(terminal.get(), name, sizeof name) != 0)
        return false;
    const std::filesystem::path link = linePath();
    std::error_code error;
    std::filesystem::create_directories(link.parent_path(), error);
    std::filesystem::remove(link, error);
    std::filesystem::create_symlink(name, link, error);
    if (error)
        return false;
    ptyMaster = terminal.release();
    return true;
}

bool setRawMode(int line) {
    termios settings{};
    if (tcgetattr(line, &settings) != 0)
        return false;
    cfmakeraw(&settings);
    settings.c_cflag |= CLOCAL | CREAD;
    return cfsetispeed(&settings, B115200) == 0 && cfsetospeed(&settings, B115200) == 0 &&
           tcflush(line, TCIFLUSH) == 0 && tcsetattr(line, TCSANOW, &settings) == 0;
}

}  // namespace

Descriptor openModulePort() {
    if (!hostIsBoard() && !makePseudoTerminal())
        return {};
    Descriptor line(open(linePath().c_str(), O_RDWR | O_NOCTTY | O_NONBLOCK | O_CLOEXEC));
    return line && setRawMode(line.get()) ? std::move(line) : Descriptor();
}

void BM_SetGrant(int level) {
    grant->set(level);
}

int BM_GetRequest() {
    return request->takeLevel();
}

int BM_RequestDescriptor() {
    return request->descriptor();
}

int modulePtyMaster() {
    return ptyMaster;
}

int grantDescriptor() {
    return grant->descriptor();
}

int takeGrant() {
    return grant->takeLevel();
}

void setModuleRequest(int level) {
    request->set(level);
}
