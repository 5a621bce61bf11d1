#include "application/options/menus/about.h"

#include "core/product/softwareRelease.h"
#include "core/text/widenedText.h"
#include "manager/graphics/panel/panel.h"

MenuPage CAbout::buildLines() {
    MenuPage page{.prompt = menuText(PROMPT_PRESS_BACK_TO_RETURN_TO_MAIN_MENU),
                  .readOnly = true,
                  .keys = {MenuKey{}, {}, {}, suggestedKey(SK_BACK, goesBack())},
                  .confirm = goesBack()};
    if (ordinaryLayout().kind == DisplayLayout::medium)
        page.background = CPanel::BACKGROUND_ABOUT;  // this background includes the text
    else
        page.rows = {menuRow(menuText(TEXT_VELOR_IP_DESKPHONE), {}),
                     menuRow(u"Release " + widened(SOFTWARE_RELEASE), {}),
                     menuRow(u"© Velor. All rights reserved.", {})};
    return page;
}
