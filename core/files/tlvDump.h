// Prints a tree of records (tlv.h) to standard output, for developers.
#pragma once

#include <string>

#include "core/files/tlv.h"
#include "platform/delegates/delegate.h"

// Prints a line for each record: its offset in the container, its length, its name and its value.
void dumpTLV(CTlv container);

struct TlvSetting {
    std::string name;     // empty if the tag belongs to no setting
    bool secret = false;  // for example a password: asterisks are printed instead of the value
};
// Returns the setting that a tag belongs to. Implemented by the settings (manager/data).
extern Delegate<TlvSetting(TLV_Tag)> tlvSetting;
