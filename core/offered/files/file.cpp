#include "core/offered/files/file.h"

#include <sys/stat.h>

#include <cerrno>

#include "core/offered/log/logger.h"

namespace Utils {

namespace {

constexpr char CLOSE_ON_EXEC[] = "e";

const char* permissionText(CFile::Mode mode) {
    switch (mode) {
        case CFile::READ:
            return "rb";
        case CFile::WRITE:
            return "wb";
        case CFile::APPEND:
            return "ab";
        case CFile::READ_WRITE:
            return "r+b";
        case CFile::TRUNCATE_READ_WRITE:
            return "w+b";
    }
    return "";
}

}  // namespace

int CFile::Open(const MachinePath& path, Mode mode) {
    Close();
    if (path.empty())
        return -1;
    const char* permission = permissionText(mode);
    m_stream.reset(std::fopen(path.c_str(), (permission + std::string(CLOSE_ON_EXEC)).c_str()));
    if (!m_stream) {
        CLogger::GetInstance().ErrorA(CLogger::CORE, "Unable to open file '%s' with permission '%s'.\n", path.c_str(),
                                      permission);
        return -1;
    }
    m_path = path;
    return 0;
}

int CFile::Close() {
    return m_stream && std::fclose(m_stream.release()) != 0 ? -1 : 0;
}

int CFile::Read(void* buffer, int length) {
    return buffer && m_stream && length >= 0 ? static_cast<int>(std::fread(buffer, 1, length, m_stream.get())) : -1;
}

int CFile::Write(const void* data, int length) {
    return data && m_stream && length >= 0 ? static_cast<int>(std::fwrite(data, 1, length, m_stream.get())) : -1;
}

int CFile::WriteString(const CStringW& text) {
    const CStringA narrow = CStringA::FromWide(text.c_str());
    return Write(narrow.c_str(), narrow.GetLength());
}

CStringW CFile::ReadAll() {
    std::string content;
    char piece[4096];
    for (int count; (count = Read(piece, sizeof piece)) > 0;)
        content.append(piece, count);
    return CStringW::FromNarrow(content);
}

void CFile::Flush() {
    if (m_stream)
        std::fflush(m_stream.get());
}

int CFile::Seek(long offset, Origin origin) {
    const int whence = origin == FROM_CURRENT ? SEEK_CUR : origin == FROM_END ? SEEK_END : SEEK_SET;
    return m_stream && std::fseek(m_stream.get(), offset, whence) == 0;
}

int64_t CFile::GetSize() const {
    struct stat status = {};
    return ::stat(m_path.c_str(), &status) == 0 ? status.st_size : -1;
}

int CFile::Exists(const MachinePath& path) {
    return !path.empty() && std::unique_ptr<FILE, Closer>(std::fopen(path.c_str(), "re")) != nullptr;
}

int CFile::SetPermissions(const MachinePath& path, int mode) {
    if (path.empty())
        return 0;
    if (::chmod(path.c_str(), mode) != 0) {
        CLogger::GetInstance().ErrorA(CLogger::CORE,
                                      "CFile::SetPermissions(%s) Failed to apply permissions[0x%x], Error=%d\n",
                                      path.c_str(), mode, errno);
        return 0;
    }
    CLogger::GetInstance().DebugA(CLogger::CORE, "CFile::SetPermissions(%s) Applied permissions[0x%x]\n", path.c_str(),
                                  mode);
    return 1;
}

CFileStatus::CFileStatus(const MachinePath& path) {
    struct stat status = {};
    if (::stat(path.c_str(), &status) != 0)
        return;
    changed.SetTime(status.st_ctime);
    accessed.SetTime(status.st_atime);
    modified.SetTime(status.st_mtime);
    size = status.st_size;
}

}  // namespace Utils
