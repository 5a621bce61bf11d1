// Prints a tree of records (tlv.h) on standard output, for developers.
#pragma once

#include <string>

#include "core/files/tlv.h"
#include "platform/delegates/delegate.h"

// Prints a line for each record: its place in the container, its length, its name and its value.
void dumpTLV(CTlv container);

// The settings (manager/data) answer which of them a tag belongs to.
struct TlvSetting {
    std::string name;     // empty: the tag belongs to no setting
    bool secret = false;  // a password or the like: stars are printed instead of the value
};
extern Delegate<TlvSetting(TLV_Tag)> tlvSetting;
