// A wrapper of FILE. To replace a complete file, use platform/files/atomicWrite.h.
#pragma once

#include <cstdio>
#include <memory>
#include <string>

#include "core/offered/time/dateTime.h"
#include "core/text/stringW.h"
#include "platform/files/phonePath.h"

namespace Utils {

class CFile {
public:
    // WRITE and TRUNCATE_READ_WRITE truncate the file, and APPEND writes at its end. These three create the file if
    // necessary.
    enum Mode { READ = 0, WRITE = 1, APPEND = 2, READ_WRITE = 3, TRUNCATE_READ_WRITE = 4 };
    enum Origin { FROM_START = 0, FROM_CURRENT = 1, FROM_END = 2 };

    int Open(const MachinePath& path, Mode mode);  // closes an open file first. Returns 0 on success and -1 on failure
    int Close();                                   // returns -1 if not all data could be written, otherwise 0
    int IsOpen() const { return m_stream != nullptr; }

    // These return the number of bytes read or written, or -1 if no file is open or the pointer is nullptr.
    int Read(void* buffer, int length);
    int Write(const void* data, int length);
    int WriteString(const CStringW& text);  // as Latin-1; drops characters above 255
    CStringW ReadAll();                     // from the current position on, as Latin-1
    void Flush();

    int Seek(long offset, Origin origin);  // returns 1 on success and 0 on failure
    int SeekToBegin() { return Seek(0, FROM_START); }
    int SeekToEnd() { return Seek(0, FROM_END); }
    long GetPosition() const { return m_stream ? std::ftell(m_stream.get()) : -1; }
    // Returns the size of the last file that was opened, even if it has been closed, or -1 if it does not exist. Call
    // Flush() first if you have written to it.
    int64_t GetSize() const;
    FILE* GetHandle() const { return m_stream.get(); }

    static int Exists(const MachinePath& path);  // returns 1 if the file or directory is readable, otherwise 0
    static int SetPermissions(const MachinePath& path, int mode);  // returns 1 on success and 0 on failure

private:
    struct Closer {
        void operator()(FILE* stream) const { std::fclose(stream); }
    };
    std::unique_ptr<FILE, Closer> m_stream;
    MachinePath m_path;
};

// The times and the size of a file. All are empty if there is no such file.
struct CFileStatus {
    explicit CFileStatus(const MachinePath& path);

    CDateTime changed;  // the last change of its contents or permissions
    CDateTime accessed;
    CDateTime modified;
    int64_t size = 0;
};

}  // namespace Utils
