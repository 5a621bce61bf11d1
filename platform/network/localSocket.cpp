#include "platform/network/localSocket.h"

#include <fcntl.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/un.h>

#include <cerrno>
#include <filesystem>

namespace {

// Refers to the directory by an open descriptor, so that only the file name must fit into the socket address.
class LocalAddress {
public:
    explicit LocalAddress(const std::string& path) {
        const std::filesystem::path whole(path);
        const std::filesystem::path directory = whole.has_parent_path() ? whole.parent_path() : ".";
        m_directory = Descriptor(open(directory.c_str(), O_PATH | O_DIRECTORY | O_CLOEXEC));
        if (!m_directory)
            return;
        const std::string shortPath =
            "/proc/self/fd/" + std::to_string(m_directory.get()) + "/" + whole.filename().string();
        if (shortPath.size() >= sizeof m_address.sun_path) {
            m_directory = Descriptor();
            errno = ENAMETOOLONG;
            return;
        }
        m_address.sun_family = AF_UNIX;
        shortPath.copy(m_address.sun_path, shortPath.size());
    }

    explicit operator bool() const { return static_cast<bool>(m_directory); }
    const char* path() const { return m_address.sun_path; }
    const sockaddr* data() const { return reinterpret_cast<const sockaddr*>(&m_address); }
    static constexpr socklen_t size() { return sizeof(sockaddr_un); }

private:
    Descriptor m_directory;
    sockaddr_un m_address{};
};

bool isSocket(const char* path) {
    struct stat status;
    return lstat(path, &status) == 0 && S_ISSOCK(status.st_mode);
}

}  // namespace

Descriptor connectLocalSocket(const std::string& path, int type) {
    const LocalAddress address(path);
    if (!address)
        return {};
    Descriptor opened(socket(AF_UNIX, type | SOCK_CLOEXEC, 0));
    // A datagram socket needs an address to receive replies. The kernel chooses one.
    const sockaddr anyAddress{.sa_family = AF_UNIX, .sa_data = {}};
    if (opened && type == SOCK_DGRAM && bind(opened.get(), &anyAddress, sizeof anyAddress.sa_family) != 0)
        return {};
    if (opened && connect(opened.get(), address.data(), address.size()) == 0)
        return opened;
    return {};
}

Descriptor openLocalServer(const std::string& path, int type, mode_t mode) {
    const LocalAddress address(path);
    if (!address)
        return {};
    Descriptor opened(socket(AF_UNIX, type | SOCK_CLOEXEC, 0));
    if (!opened)
        return {};
    if (isSocket(address.path()))
        unlink(address.path());
    // bind() gives the file the mode of the socket. So other users can never connect, not even for a moment.
    if (fchmod(opened.get(), mode) != 0 || bind(opened.get(), address.data(), address.size()) != 0)
        return {};
    if (type == SOCK_STREAM && listen(opened.get(), SOMAXCONN) != 0)
        return {};
    return opened;
}
