// Reads and writes a file piece by piece. To replace a whole file, use platform/files/atomicWrite.h.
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
    // WRITE and TRUNCATE_READ_WRITE begin with an empty file, and APPEND writes at the end of the old one; these three
    // make the file if need be.
    enum Mode { READ = 0, WRITE = 1, APPEND = 2, READ_WRITE = 3, TRUNCATE_READ_WRITE = 4 };
    enum Origin { FROM_START = 0, FROM_CURRENT = 1, FROM_END = 2 };

    int Open(const MachinePath& path, Mode mode);  // 0: done. -1: it cannot be opened. Closes an open file first
    int Close();                                   // 0: done. -1: not all written data have reached the file
    int IsOpen() const { return m_stream != nullptr; }

    // These return how many bytes were read or written. -1: no file is open, or the pointer is null.
    int Read(void* buffer, int length);
    int Write(const void* data, int length);
    int WriteString(const CStringW& text);  // leaves out characters above 255
    CStringW ReadAll();                     // from the present position on; each byte becomes a character
    void Flush();

    int Seek(long offset, Origin origin);  // 1: done. 0: failed
    int SeekToBegin() { return Seek(0, FROM_START); }
    int SeekToEnd() { return Seek(0, FROM_END); }
    long GetPosition() const { return m_stream ? std::ftell(m_stream.get()) : -1; }
    // The size of the last file that could be opened, even if it is closed now. Call Flush() first if you have written
    // to it. -1: there is no such file.
    int64_t GetSize() const;
    FILE* GetHandle() const { return m_stream.get(); }

    static int Exists(const MachinePath& path);                    // 1: the file, or folder, can be read. 0: it cannot
    static int SetPermissions(const MachinePath& path, int mode);  // 1: done. 0: failed

private:
    struct Closer {
        void operator()(FILE* stream) const { std::fclose(stream); }
    };
    std::unique_ptr<FILE, Closer> m_stream;
    MachinePath m_path;
};

// The times and the size of a file. All are empty when there is no such file.
struct CFileStatus {
    explicit CFileStatus(const MachinePath& path);

    CDateTime changed;  // the last change of its data or permissions
    CDateTime accessed;
    CDateTime modified;
    int64_t size = 0;
};

}  // namespace Utils
