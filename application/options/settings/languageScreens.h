// The list of languages. When the user has chosen another one, a question in the old and the new language asks them to
// confirm it.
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

    std::optional<int> m_chosen;  // an index of CMultiLingual; the user must confirm this language
};
