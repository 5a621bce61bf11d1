// Assembles the button labels that the call server sends, whole or in two segments.
#pragma once

#include <optional>

#include "manager/ras/ccms/ccmsFrame.h"
#include "manager/ras/uplink/ccmsUplink.h"

struct ServerLabel {
    enum class Kind {
        phone,
        module,
        // The user's own label for a button on the phone or, with LABEL_OF_MODULE in `flags`, on a module. Ignored
        // without LABEL_BY_USER.
        alternate,
    } kind;
    int index;      // of the button on the phone, or counted over all modules, from 0
    uint8_t flags;  // LabelFlags, such as LABEL_IN_UTF8
    std::vector<uint8_t> text;
};

class LabelCollector {
public:
    struct Result {
        std::optional<ServerLabel> label;    // std::nullopt until the label is complete, and on errors
        std::optional<ProgramStatus> reply;  // to send to the server, if any
    };
    Result handle(const ccms::LabelElement& element);  // call for each element, in order

private:
    void append(OctetView segment);

    std::vector<uint8_t> m_segments;
    int m_incompleteButton = 0;  // the number of the button whose second segment must follow; 0 if none
};
