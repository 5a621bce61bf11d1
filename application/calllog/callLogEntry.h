// One call in the log.
#pragma once

#include <vector>

#include "application/calllog/logTime.h"

struct CCallLogEntry {
    static constexpr size_t LONGEST_NAME = 27;
    static constexpr size_t LONGEST_NUMBER = 30;
    static constexpr size_t LONGEST_DURATION = 7;
    static constexpr size_t LONGEST_LABEL = 13;
    static constexpr int MOST_TIMES = 99;

    static CCallLogEntry of(const CallLogEntryMsg& call);
    CCallLogEntry& cutToLength();

    uint32_t id = 0;  // given by the log; it stays while others come and go
    CallKind kind = CallKind::missed;
    std::u16string name;
    std::u16string number;
    std::optional<LogTime> time;
    std::u16string duration;
    bool bridged = false;
    std::u16string bridgedLabel;
    bool takenElsewhere = false;  // forwarded, or picked up by another
    bool isPrivate = false;       // its number holds a PIN: it is never shown, redialled or backed up
    int times = 1;                // that this caller was missed

    bool isMissed() const { return kind == CallKind::missed; }
    bool mayBeRedialled() const { return kind == CallKind::outgoing && !isPrivate && !number.empty(); }
};

using CallLogEntries = std::vector<CCallLogEntry>;  // the newest first
