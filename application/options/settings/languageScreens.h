// The list of languages, and the question, in both the old and the new one, whether the user means it.
#pragma once

#include <optional>

#include "application/uimgr/services/pages/menuScreen.h"

class CLangOptions : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override { m_chosen.reset(); }

private:
    MenuPage list();
    MenuPage confirmation(int language);
    void choose(int language);
    void save(int language);

    std::optional<int> m_chosen;  // by its index
};
