// The options and software versions of this board. No code of the phone uses this class.
#pragma once

#include "manager/data/offered/optionsConfig.h"

class CDspgOptionsConfig : public COptionsConfig {
public:
    static CDspgOptionsConfig& instance();

    std::string GetSoftwareVersion(
        int number) const override;            // 0 and 2: in use; 1: backup; 3 and 4: the boot software
    std::string GetBackupReleaseText() const;  // see softwareVersion.h

private:
    CDspgOptionsConfig();
};
