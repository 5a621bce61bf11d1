// The options and software versions of this board. No code of the phone uses this class, but programs built on this
// library may.
#pragma once

#include "manager/data/offered/optionsConfig.h"

class CDspgOptionsConfig : public COptionsConfig {
public:
    static CDspgOptionsConfig& instance();

    // number 0 and 2: the software in use. 1: the backup. 3 and 4: the boot software. Others: empty.
    std::string GetSoftwareVersion(int number) const override;
    std::string GetBackupReleaseText() const;  // the version of the backup; "6.7104" also if there is none

private:
    CDspgOptionsConfig();
};
