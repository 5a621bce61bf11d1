// The options and software versions of this board. Not used by the phone itself, but other programs that are linked
// with this library may use it.
#pragma once

#include "manager/data/offered/optionsConfig.h"

class CDspgOptionsConfig : public COptionsConfig {
public:
    static CDspgOptionsConfig& instance();

    // Returns the version of the running software for 0 and 2, of the backup software for 1 ("6_7104" if there is
    // none), and of the boot loaders for 3 and 4.
    std::string GetSoftwareVersion(int number) const override;
    std::string GetBackupReleaseText() const;  // GetSoftwareVersion(1) in the form "6.7104"

private:
    CDspgOptionsConfig();
};
