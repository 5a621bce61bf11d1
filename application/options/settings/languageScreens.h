// The list of languages, and the question, in both the old and the new one, whether the user means it.
#pragma once

#include <optional>

#include "application/options/optScreen.h"

class CLangOptions : public COptScreen {
public:
    OptionPage buildLines() override;
    void open() override { m_chosen.reset(); }

private:
    OptionPage list();
    OptionPage confirmation(int language);
    void choose(int language);
    void save(int language);

    std::optional<int> m_chosen;  // by its index
};
