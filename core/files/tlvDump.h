// A tree of records on standard output, for developers.
#pragma once

#include <string>

#include "core/files/tlv.h"
#include "platform/questions/question.h"

// Every record on a line with its place in the container, its length and its name, then its value.
void dumpTLV(CTlv container);

// What the settings know of the records that are theirs.
struct TlvSetting {
    std::string name;     // empty: no setting
    bool secret = false;  // a password, whose value is not shown
};
extern Question<TlvSetting(TLV_Tag)> tlvSetting;
