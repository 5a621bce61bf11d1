// Makes labels of the elements in which the call server sends them, whole or in two segments.
#pragma once

#include <optional>

#include "manager/ras/ccms/ccmsFrame.h"
#include "manager/ras/uplink/ccmsUplink.h"

struct ServerLabel {
    enum class Place { phone, module, alternate } place;
    int index;  // from 0
    uint8_t flags;
    std::vector<uint8_t> text;
};

class LabelCollector {
public:
    struct Outcome {
        std::optional<ServerLabel> label;
        std::optional<ProgramStatus> reply;
    };
    Outcome take(const ccms::LabelElement& element);

private:
    void keep(OctetView segment);

    std::vector<uint8_t> m_segments;
    int m_number = 0;  // of the button that they are for; 0: none
};
