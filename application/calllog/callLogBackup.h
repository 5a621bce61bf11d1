// Converts the call log to the records of a backup file and back. Any task may call.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// A logged call. Behind each field stands its key in the file.
struct CallLogBackupRecord {
    std::u16string name;      // CLNAME: "Unavailable", in the phone's language, for a call without name and number
    std::u16string number;    // CLNUMBER
    int type = 0;             // CLTYPE: 1 missed, 2 answered, 3 outgoing, 4 missed here: forwarded, or taken elsewhere
    std::u16string date;      // CLDATE: "03/27/26"; the date format may put the day or the year first
    std::u16string time;      // CLTIME: "14:05"
    std::u16string duration;  // CLDURATION: "0:42"
    bool bridged = false;     // CLBRIDGEDFLAG: a call on another extension's line, which has a button here
    int missedCount = 0;      // CLMISSEDCNTR: how many missed calls the record stands for, at most 99
    std::u16string bridgedLabel;  // CLBCALBL: the label of that button

    bool operator==(const CallLogBackupRecord&) const = default;
};

struct CCallLogDataCall {
    // All logged calls but the private ones, the newest first. The setting NVTDFORMAT tells the format of their dates.
    static std::vector<CallLogBackupRecord> Backup();

    // Replaces all logged calls, also the private ones. Makes the redial list from the new ones, or empties it if
    // APPSTAT is 0. Leaves out records that lack a known type or a date, and those with neither name nor number.
    // `dateFormat`: the value of NVTDFORMAT with which the dates were written.
    static void Restore(const std::vector<CallLogBackupRecord>& records, uint16_t dateFormat);
};
