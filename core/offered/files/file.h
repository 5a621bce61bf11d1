// A file read and written piece by piece. To replace a file as a whole, see platform/files/atomicWrite.h.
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
    enum Mode { READ = 0, WRITE = 1, APPEND = 2, READ_WRITE = 3, TRUNCATE_READ_WRITE = 4 };
    enum Origin { FROM_START = 0, FROM_CURRENT = 1, FROM_END = 2 };

    int Open(const MachinePath& path, Mode mode);  // 0, or -1; closes what is open first
    int Close();                                   // -1: what was written did not all reach the file
    int IsOpen() const { return m_stream != nullptr; }

    // The bytes read or written; -1 without a buffer or an open file.
    int Read(void* buffer, int length);
    int Write(const void* data, int length);
    int WriteString(const CStringW& text);  // without the characters above 255
    CStringW ReadAll();                     // from the present position on, every byte a character
    void Flush();

    int Seek(long offset, Origin origin);  // 1, or 0
    int SeekToBegin() { return Seek(0, FROM_START); }
    int SeekToEnd() { return Seek(0, FROM_END); }
    long GetPosition() const { return m_stream ? std::ftell(m_stream.get()) : -1; }
    int64_t GetSize() const;  // of the file last opened, also when closed again; -1 when it is gone
    FILE* GetHandle() const { return m_stream.get(); }

    static int Exists(const MachinePath& path);                    // 1 when it opens for reading
    static int SetPermissions(const MachinePath& path, int mode);  // 1, or 0

private:
    struct Closer {
        void operator()(FILE* stream) const { std::fclose(stream); }
    };
    std::unique_ptr<FILE, Closer> m_stream;
    MachinePath m_path;
};

// What the file system knows about a file; all empty when there is none.
struct CFileStatus {
    explicit CFileStatus(const MachinePath& path);

    CDateTime changed;  // its data or its permissions
    CDateTime accessed;
    CDateTime modified;
    int64_t size = 0;
};

}  // namespace Utils
