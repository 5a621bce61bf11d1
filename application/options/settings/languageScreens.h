// The list of languages. A choice must be confirmed on a page in both the current and the new language.
#pragma once

#include <optional>

#include "application/uimgr/services/pages/menuScreen.h"

class CLangOptions : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override { m_languageToConfirm.reset(); }

private:
    MenuPage list();
    MenuPage confirmation(int language);
    void choose(int language);
    void save(int language);

    std::optional<int> m_languageToConfirm;  // an index of CMultiLingual
};
