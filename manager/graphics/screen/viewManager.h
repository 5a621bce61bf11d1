// Owns every panel of the phone and decides which one is on the display.
//
// A panel is addressed by screen id (the number of the task that owns it, 1 to 37), view (0 to 21) and panel id (0 to
// 43); numbers outside answer null.
#pragma once

#include <atomic>
#include <compare>
#include <map>
#include <string>

#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/line/lineTemplate.h"
#include "manager/graphics/widget/widget.h"

class CAuxWidget;
class CLcdTest;
class CPanel;
class CScreenSaver;
class CScrollPanel;
class CSymbolLine;
class CTopLine;

enum PanelType {
    PANEL_SCROLL = 0,  // and every other number
    PANEL_LOCAL = 5,
    PANEL_WEB = 6,
    PANEL_IDLE = 7,
    PANEL_SCROLL_ZPX = 16,
    PANEL_SCROLL_8LINES_ZPX = 19,
};

class CViewManager {
public:
    static CViewManager* getInstance();

    // Puts the widgets that are always there into the picture; called once by the GUI task.
    void createStandingWidgets();
    void reset();  // forgets every panel and widget, as tests do between two displays

    // --- Panels, made when first asked for ---
    CScrollPanel* getPanel(int screenId, int view, int panelId);
    CScrollPanel* getPanelForApp(int screenId, int view, int panelId) { return getPanel(screenId, view, panelId); }
    CScrollPanel* getPanelWithLines(int screenId, int view, int panelId, int capacity);
    CPanel* getOrCreatePanel(int screenId, int view, int panelId, int panelType, int capacity = AUTOMATIC);

    // --- What is shown ---
    CPanel* setCurrentScrollPanel(int screenId, int view, int panelId, int unused = 0);
    // Null, and no change, for a screen without a current panel. No change either while a status screen has the focus.
    CPanel* showScreen(int screenId);
    CPanel* getCurrentPanel();  // null after logging that there is none
    CPanel* getViewPanel(int view);
    CPanel* selectPreviousPanel();
    CPanel* selectNextPanel();

    // --- Widgets beside the panels ---
    CTopLine* getTopLine();
    bool repaintTopLine();
    CSymbolLine* createAuxWidget(bool show);  // the candidate strip
    CSymbolLine* getAuxWidget();
    bool repaintAuxWidget();
    CAuxWidget* createLineWidgets();  // null on displays without them
    int showLcdTest(bool show);
    int showScreenSaver(bool show);
    CScreenSaver* getScreenSaver();
    std::string findScreenSaverPicture();  // empty when there is none; not under the display lock

    // --- Layout ---
    const DisplayLayout& getCurrentLayout() const;
    const DisplayLayout& getModelLayout() const;
    const LineTemplate& getLineItem(int templateId) const { return lineTemplate(templateId); }

    // --- Shared flags, plain values for every task ---
    static void setTitleMode(int mode) { titleMode = mode; }
    static int getTitleMode() { return titleMode; }
    static inline std::atomic<int> topLineStyle{0};  // 4: dark volume pictures
    static inline std::atomic<int> displayType{0};
    static inline std::atomic<bool> searchMode{false};  // the contacts are searched
    static inline std::atomic<bool> matchFound{false};
    static inline std::atomic<bool> searchResumed{false};
    static inline std::atomic<int> singleEditField{0};
    static inline std::atomic<int> singleEditFieldValue{0};
    static inline std::atomic<bool> contactSearchActive{false};  // the search hears of every committed character
    static inline std::atomic<int> contactSearchQueue{0};

private:
    CViewManager() = default;

    struct Address {
        int view = -1;
        int panelId = -1;
        auto operator<=>(const Address&) const = default;
    };
    struct Screen {
        std::map<Address, WidgetPointer<CPanel>> panels;
        std::map<int, int> currentPanelId;  // by view
        int currentView = -1;
    };

    CPanel* makePanel(int screenId, Address address, int panelType, int capacity);
    CPanel* findPanel(int screenId, Address address);
    CPanel* currentPanelOf(int screenId);
    CPanel* show(CPanel* panel);
    CPanel* selectNeighbour(int direction);
    void setStandingWidgetsVisible(bool visible);
    void commitCharacter();

    std::map<int, Screen> m_screens;
    int m_frontScreen = 0;
    CPanel* m_shownPanel = nullptr;
    WidgetPointer<CTopLine> m_topLine;
    WidgetPointer<CAuxWidget> m_lineWidgets;
    WidgetPointer<CLcdTest> m_lcdTest;
    WidgetPointer<CScreenSaver> m_screenSaver;
    CSymbolLine* m_candidateStrip = nullptr;
    static inline std::atomic<int> titleMode{0};
};
