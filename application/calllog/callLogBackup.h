// Converts the call log to the records of a backup file and back. Thread-safe.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// A logged call. The comment on each field begins with its key in the file.
struct CallLogBackupRecord {
    std::u16string name;      // CLNAME: "Unavailable", in the phone's language, for a call without name and number
    std::u16string number;    // CLNUMBER
    int type = 0;             // CLTYPE: 1 missed, 2 answered, 3 outgoing, 4 missed, but forwarded or answered elsewhere
    std::u16string date;      // CLDATE: "03/27/26"; the date format may put the day or the year first
    std::u16string time;      // CLTIME: "14:05"
    std::u16string duration;  // CLDURATION: "0:42"
    bool bridged = false;     // CLBRIDGEDFLAG: a call on another extension's line, which has a button here
    int missedCount = 0;      // CLMISSEDCNTR: how many missed calls the record represents, at most 99
    std::u16string bridgedLabel;  // CLBCALBL: the label of that button

    bool operator==(const CallLogBackupRecord&) const = default;
};

struct CCallLogDataCall {
    // Returns all logged calls but the private ones, newest first. The setting NVTDFORMAT determines the format of
    // their dates.
    static std::vector<CallLogBackupRecord> Backup();

    // Replaces all logged calls, including the private ones. Rebuilds the redial list from the new ones, or clears it
    // if APPSTAT is 0. Skips records without a known type or a date, and those with neither name nor number.
    // `dateFormat` is the value of NVTDFORMAT with which the dates were written.
    static void Restore(const std::vector<CallLogBackupRecord>& records, uint16_t dateFormat);
};
