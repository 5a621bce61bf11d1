#include "core/offered/process/tarArchive.h"

#include <array>
#include <cerrno>
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <optional>

#include "core/process/directories.h"
#include "platform/console/console.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"

namespace fs = std::filesystem;

namespace {

constexpr size_t BLOCK_BYTES = 512;
using Block = std::array<char, BLOCK_BYTES>;

uint64_t octal(const Block& header, size_t offset, size_t length) {
    return std::strtoull(std::string(&header[offset], length).c_str(), nullptr, 8);
}

std::string textAt(const Block& header, size_t offset, size_t length) {
    return std::string(&header[offset], strnlen(&header[offset], length));
}

struct Member {
    std::string name;
    fs::perms permissions;
    uint64_t size;
    char type;
};

std::optional<Member> readHeader(const Block& header) {
    constexpr size_t CHECKSUM_OFFSET = 148, CHECKSUM_LENGTH = 8;
    unsigned computed = CHECKSUM_LENGTH * ' ';
    for (size_t i = 0; i < BLOCK_BYTES; i++)
        if (i < CHECKSUM_OFFSET || i >= CHECKSUM_OFFSET + CHECKSUM_LENGTH)
            computed += static_cast<unsigned char>(header[i]);
    const uint64_t stored = octal(header, CHECKSUM_OFFSET, CHECKSUM_LENGTH);
    if (stored != computed) {
        printLine("bad checksum %u != %llu", computed, static_cast<unsigned long long>(stored));
        return std::nullopt;
    }
    return Member{textAt(header, 0, 100), static_cast<fs::perms>(octal(header, 100, 8) & 0777), octal(header, 124, 12),
                  header[156]};
}

// Returns whether the file is within the directory into which the archive is extracted.
bool staysBelow(const std::string& prefix, const std::string& name) {
    const fs::path path(name);
    for (const fs::path& part : path)
        if (part == "..")
            return false;
    return !name.empty() && !(prefix.empty() && path.is_absolute());
}

class Extraction {
public:
    Extraction(std::ifstream& archive, bool verbose) : m_archive(archive), m_verbose(verbose) {}

    int run(const std::string& directoryPrefix, const std::string& filePrefix) {
        Block header;
        while (m_archive.read(header.data(), header.size())) {
            if (header == Block{})
                return 0;
            const std::optional<Member> member = readHeader(header);
            if (!member || !extract(*member, directoryPrefix, filePrefix))
                return -1;
        }
        printLine("\n error reading tape");
        return -1;
    }

private:
    bool extract(const Member& member, const std::string& directoryPrefix, const std::string& filePrefix) {
        constexpr char LONG_NAME = 'L', DIRECTORY = '5';
        if (member.type == LONG_NAME) {
            printLine("name too long in archive");
            return false;
        }
        const bool isDirectory = member.type == DIRECTORY || (member.size == 0 && member.name.ends_with('/'));
        const std::string& prefix = isDirectory ? directoryPrefix : filePrefix;
        if (!staysBelow(prefix, member.name)) {
            printLine("refused to unpack %s", member.name.c_str());
            return false;
        }
        if (isDirectory)
            return makeDirectory(prefix + member.name, member.permissions);
        const bool isFile = member.type == '0' || member.type == '\0';
        return isFile ? writeFile(prefix + member.name, member) : copy(member.size, nullptr);
    }

    bool makeDirectory(std::string path, fs::perms permissions) {
        if (!path.ends_with('/'))
            path += '/';
        if (phonePath(path) == phonePath("/") || mkdirParents(path) != 0)
            return false;
        std::error_code error;
        fs::permissions(phonePath(path), permissions, error);
        if (m_verbose)
            printLine("\n created directory %s.", path.c_str());
        return !error;
    }

    bool writeFile(const std::string& path, const Member& member) {
        if (mkdirParents(path) != 0)
            return false;
        if (m_verbose)
            printLine("\nExtracting file %s, size %llu bytes", path.c_str(),
                      static_cast<unsigned long long>(member.size));
        // Replaces the old file only when the new one is complete: the archive may be truncated, or the flash full.
        const MachinePath target = phonePath(path), temporary = target + ".new";
        std::error_code error;
        fs::remove(temporary, error);  // it could be a symbolic link, which must not be followed
        if (writeNewFile(temporary, member) && atomicRename(temporary, target)) {
            fs::permissions(target, member.permissions, error);
            return !error;
        }
        printLine("error writing file");
        fs::remove(temporary, error);
        return false;
    }

    bool writeNewFile(const std::string& target, const Member& member) {
        std::ofstream file(target, std::ios::binary);
        std::error_code error;
        // The member's own permissions are set later, since they might prevent atomicRename() from opening the file.
        fs::permissions(target, OWNER_ONLY, error);
        if (error || !copy(member.size, &file))
            return false;
        file.close();
        return file.good();
    }

    // Copies the bytes of a member, which are padded to full blocks in the archive, or skips them if `file` is nullptr.
    bool copy(uint64_t size, std::ofstream* file) {
        Block block;
        for (uint64_t left = size; left > 0; left -= std::min<uint64_t>(left, BLOCK_BYTES)) {
            if (!m_archive.read(block.data(), block.size())) {
                printLine("\n error reading tape");
                return false;
            }
            if (file)
                file->write(block.data(), static_cast<std::streamsize>(std::min<uint64_t>(left, BLOCK_BYTES)));
        }
        return true;
    }

    std::ifstream& m_archive;
    const bool m_verbose;
};

}  // namespace

int tarExtract(const std::string& archive, bool verbose, const std::string& directoryPrefix,
               const std::string& filePrefix) {
    std::ifstream file(phonePath(archive), std::ios::binary);
    if (!file) {
        printLine("Failed to open tape: %s", std::strerror(errno));
        return -1;
    }
    return Extraction(file, verbose).run(directoryPrefix, filePrefix);
}
