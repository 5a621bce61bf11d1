// One call in the log.
#pragma once

#include <vector>

#include "application/calllog/logTime.h"

struct CCallLogEntry {
    static constexpr size_t MAX_NAME_LENGTH = 27;
    static constexpr size_t MAX_NUMBER_LENGTH = 30;
    static constexpr size_t MAX_DURATION = 7;
    static constexpr size_t MAX_LABEL_LENGTH = 13;
    static constexpr int MAX_MISSED_TIMES = 99;

    // Returns the entry for a reported call, with truncated texts.
    static CCallLogEntry of(const CallLogEntryMsg& call);
    // Truncates the texts to their maximum length, and clamps missedTimes to the range from 1 to MAX_MISSED_TIMES.
    CCallLogEntry& truncateTexts();

    uint32_t id = 0;  // assigned by CCallLogData, which gives all calls new ids when a restore changes the log
    CallKind kind = CallKind::missed;
    std::u16string name;
    std::u16string number;
    std::optional<LogTime> time;  // when the call began or was missed; std::nullopt if the phone did not know the time
    std::u16string duration;
    bool bridged = false;         // a call on another extension's line, which has a button on this phone
    std::u16string bridgedLabel;  // the label of that button
    bool takenElsewhere = false;  // the call was forwarded, or answered at another phone
    bool isPrivate = false;  // the number contains a PIN: it is not shown, stored, backed up or offered for redialling
    int missedTimes = 1;     // how often this caller was missed; counted only while LOGMISSEDONCE is 1

    bool isMissed() const { return kind == CallKind::missed; }
    bool mayBeRedialled() const { return kind == CallKind::outgoing && !isPrivate && !number.empty(); }
};

using CallLogEntries = std::vector<CCallLogEntry>;  // newest first
