// The options and software versions of this board. No code of the phone uses this class, but programs built on this
// library may.
#pragma once

#include "manager/data/offered/optionsConfig.h"

class CDspgOptionsConfig : public COptionsConfig {
public:
    static CDspgOptionsConfig& instance();

    // 0, 2: the software in use. 1: the backup, "6_7104" if there is none. 3, 4: the boot software. Others: empty.
    std::string GetSoftwareVersion(int number) const override;
    std::string GetBackupReleaseText() const;  // GetSoftwareVersion(1) with a point: "6.7104"

private:
    CDspgOptionsConfig();
};
