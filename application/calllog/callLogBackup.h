// The call log as the backup file holds it.
//
// Any task may call. Each call is one step for all other users of the log.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct CallLogBackupRecord {
    std::u16string name;          // CLNAME
    std::u16string number;        // CLNUMBER
    int type = 0;                 // CLTYPE: 1 missed, 2 answered, 3 outgoing, 4 missed and taken elsewhere
    std::u16string date;          // CLDATE: "03/27/26", in the order of the file's format flags
    std::u16string time;          // CLTIME: "14:05"
    std::u16string duration;      // CLDURATION
    bool bridged = false;         // CLBRIDGEDFLAG
    int missedCount = 0;          // CLMISSEDCNTR
    std::u16string bridgedLabel;  // CLBCALBL

    bool operator==(const CallLogBackupRecord&) const = default;
};

struct CCallLogDataCall {
    // The newest first, without the private ones. The dates follow NVTDFORMAT.
    static std::vector<CallLogBackupRecord> Backup();

    // In place of all that is logged; the redial list follows. Texts that are too long are cut, and a record without a
    // known type, a date, or any caller is passed over.
    static void Restore(const std::vector<CallLogBackupRecord>& records, uint16_t formatOfTheFile);
};
