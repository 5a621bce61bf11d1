// "Network Information": five tabs with nothing to set. The first tab has the quality of the present call. The user can
// start a quality test there, whose figures then take its place. The others have facts about the phone and its network.
#pragma once

#include "application/options/network/networkQuality.h"
#include "application/uimgr/services/pages/menuScreen.h"

class CNetworkInformation : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override { m_tab = 0; }
    void close() override { m_quality.endTest(); }
    bool controlScreen(int key) override;  // left and right change the tab
    bool handle(const TaskMessage& message) override { return m_quality.handle(message); }

private:
    void offerQualityKeys(MenuPage& page);  // adds the soft keys that only the first tab has

    int m_tab = 0;
    CNetworkQuality m_quality;
};
