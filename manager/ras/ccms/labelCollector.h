// Puts together the button labels that the call server sends, whole or in two segments.
#pragma once

#include <optional>

#include "manager/ras/ccms/ccmsFrame.h"
#include "manager/ras/uplink/ccmsUplink.h"

struct ServerLabel {
    enum class Place {
        phone,
        module,
        // The user's own label for a button on the phone or, with LABEL_OF_MODULE in `flags`, on a module. One without
        // LABEL_BY_USER is of no use.
        alternate,
    } place;
    int index;      // of the button on the phone or on the modules, from 0
    uint8_t flags;  // LabelFlags, such as LABEL_IN_UTF8
    std::vector<uint8_t> text;
};

class LabelCollector {
public:
    struct Outcome {
        std::optional<ServerLabel> label;    // none while the second segment is still to come, and after a fault
        std::optional<ProgramStatus> reply;  // to be sent to the server; none: it gets no answer
    };
    Outcome handle(const ccms::LabelElement& element);  // the next one that the server has sent

private:
    void keep(OctetView segment);

    std::vector<uint8_t> m_segments;
    int m_number = 0;  // of the button whose second segment is to come; 0: none
};
