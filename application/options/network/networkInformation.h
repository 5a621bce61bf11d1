// "Network Information": five read-only tabs. The first tab shows the quality of the current call, or the statistics of
// a quality test that the user can start there. The others show details of the phone and its network.
#pragma once

#include "application/options/network/networkQuality.h"
#include "application/uimgr/services/pages/menuScreen.h"

class CNetworkInformation : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override { m_tab = 0; }
    void close() override { m_quality.endTest(); }
    bool controlScreen(int key) override;  // left and right switch tabs
    bool handle(const TaskMessage& message) override { return m_quality.handle(message); }

private:
    void addQualityKeys(MenuPage& page);  // adds the soft keys of the first tab

    int m_tab = 0;
    CNetworkQuality m_quality;
};
