// A phone with the built-in tuning, and a file server that may offer a patch for it.
#pragma once

#include <gtest/gtest.h>

#include <filesystem>

#include "manager/audio/tuning/tuningFiles.h"
#include "manager/data/setting.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

// The parts are inserted as they are, so they must already be well-formed XML.
inline std::string tuningOf(const std::string& device, const std::string& parts) {
    return R"(<?xml version="1.0"?><tuningParameters><AudioTuningParameters_kestrel><Device name=")" + device + "\">" +
           parts + "</Device></AudioTuningParameters_kestrel></tuningParameters>";
}

// The nominal index is fixed at 1, so a list needs at least two steps if counted from 0.
inline std::string stepsOf(std::initializer_list<int> steps) {
    std::string list;
    for (const int step : steps)
        list += "<hex>" + std::to_string(step) + "</hex>";
    return "<nominalIndex>1</nominalIndex><list>" + list + "</list>";
}

class TunedPhone : public testing::Test {
protected:
    // The root must be set before phonePath() is used, and the file setting cleared before the
    // built-in tuning is loaded.
    TunedPhone() {
        setPhoneRoot(m_root.path());
        std::filesystem::create_directories(phonePath("/VelorDir/customerdata"));
        setSetting<eDATA_NVTUNING_FILE>("");
        loadBuiltInTuning();
    }

    // Without a served text the download fails, but it is still counted.
    bool patch(const std::string& name, std::optional<std::string> served) {
        setSetting<eDATA_TUNING_FILE>(name);
        return LoadPatchFile([&](const std::string&, const TuningReader& read) {
            ++downloads;
            return served && read(*served);
        });
    }

    // Stays unchanged if LoadPatchFile does not ask the server at all.
    int downloads = 0;

private:
    TemporaryRoot m_root;
};
