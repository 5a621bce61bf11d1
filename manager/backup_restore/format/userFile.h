// A user's file on the backup server. Before his data it says who has written it, so that a phone can tell an older
// file from news, and behind them whose it is: one that lacks this has lost its end. Other readers pass both over.
#pragma once

#include "manager/backup_restore/format/userData.h"

// A phone numbers what it writes from one of its starts to the next.
struct Writing {
    uint32_t start = 0;
    uint32_t number = 0;

    bool operator==(const Writing&) const = default;
};

struct UserFile {
    UserData data;
    std::string name;               // as the server knows it
    std::vector<Writing> writings;  // the last one of each phone's start, the latest first
    bool isWhole = false;           // as the server has shown it

    bool knows(const UserFile& other) const;  // it is the other, or was made by somebody who had read that
    void learnFrom(const UserFile& other);
    void isWritten(const Writing& writing);
};

std::string contentOf(const UserFile& file);
std::optional<UserFile> readUserFile(std::string_view content);
