// "Network Information": five tabs that only show. The first has the figures of the call, or of the quality test.
#pragma once

#include "application/options/network/networkQuality.h"
#include "application/uimgr/services/pages/menuScreen.h"

class CNetworkInformation : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override { m_tab = 0; }
    void close() override { m_quality.endTest(); }
    bool controlScreen(int key) override;
    bool take(const TaskMessage& message) override { return m_quality.take(message); }

private:
    void offerQualityKeys(MenuPage& page);

    int m_tab = 0;
    CNetworkQuality m_quality;
};
