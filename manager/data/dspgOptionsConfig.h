// The options and software versions of this board.
#pragma once

#include "manager/data/optionsConfig.h"

class CDspgOptionsConfig : public COptionsConfig {
public:
    static CDspgOptionsConfig& instance();

    std::string GetSoftwareVersion(int number) const override;
    std::string GetBackupReleaseText() const;  // which software the phone would go back to

private:
    CDspgOptionsConfig();
};
