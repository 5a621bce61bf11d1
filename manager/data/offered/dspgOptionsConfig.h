// The options and software versions of this board. Not used by the phone itself, but other programs that are linked
// with this library may use it.
#pragma once

#include "manager/data/offered/optionsConfig.h"

class CDspgOptionsConfig : public COptionsConfig {
public:
    static CDspgOptionsConfig& instance();

    // 0 and 2: the software in use. 1: the backup, "6_7104" if there is none. 3 and 4: the boot software. Others:
    // empty.
    std::string GetSoftwareVersion(int number) const override;
    std::string GetBackupReleaseText() const;  // GetSoftwareVersion(1) in the form "6.7104"

private:
    CDspgOptionsConfig();
};
