// Owns every panel of the phone and decides which one is on the display.
//
// A panel is addressed by screen id (the number of the task that owns it, 1 to 37), view (0 to 21) and panel id (0 to
// 43); numbers outside answer null.
#pragma once

#include <compare>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>

#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/widget/widget.h"

class CAuxWidget;
class CLcdTest;
class CPanel;
class CScreenSaver;
class CScrollPanel;
class CSymbolLine;
class CTopLine;
class QImage;

enum PanelType {
    PANEL_SCROLL = 0,  // and every other number
    PANEL_LOCAL = 5,
    PANEL_WEB = 6,
    PANEL_IDLE = 7,
    PANEL_SCROLL_ZPX = 16,
    PANEL_SCROLL_8LINES_ZPX = 19,
};

// A picture that is part of the program; without bytes when there is none.
struct StoredPicture {
    std::span<const uint8_t> bytes;  // PNG or JPEG
    int width = 0;
    int height = 0;
};

class CViewManager {
public:
    static CViewManager* getInstance();

    // Puts the widgets that are always there into the picture, and gives the browser's screen its panel. Called once by
    // the GUI task.
    void createStandingWidgets();
    void reset();  // forgets every panel and widget, as tests do between two displays

    // --- Panels, made when first asked for ---
    CScrollPanel* getPanel(int screenId, int view, int panelId);
    CScrollPanel* getPanelWithLines(int screenId, int view, int panelId, int capacity);
    CPanel* getOrCreatePanel(int screenId, int view, int panelId, int panelType, int capacity = AUTOMATIC);

    // --- What is shown. A list that comes to show asks for its lines: hold a WindowLock, or no lock at all. ---
    CPanel* setCurrentScrollPanel(int screenId, int view, int panelId, int unused = 0);
    // Null, and no change, for a screen without a current panel. No change either while another one has the focus.
    CPanel* showScreen(int screenId);
    CPanel* getCurrentPanel(int screenId);  // whether that screen shows or not; null when it has none
    CPanel* getCurrentPanel();  // of the screen in front, which may be another's; null after logging that there is none
    void showTitleTimer(const UNICODE_CHAR* text);  // at the right of every title line; null takes it away
    CPanel* getViewPanel(int view);
    CPanel* selectPreviousPanel();
    CPanel* selectNextPanel();

    // --- Widgets beside the panels ---
    CTopLine* getTopLine();
    CSymbolLine* createAuxWidget(bool show);  // the candidate strip, which a panel puts on itself
    CSymbolLine* getAuxWidget();
    CAuxWidget* createLineWidgets();  // null on displays without them
    int showLcdTest(bool show);
    int showScreenSaver(bool show);
    std::string findScreenSaverPicture();  // empty when there is none; not under the display lock

    // --- Layout. Both are that of an ordinary list; a panel with other lines has its own (CWidget::layout). ---
    const DisplayLayout& getCurrentLayout() const;
    const DisplayLayout& getModelLayout() const;

    // --- Pictures ---
    StoredPicture getCheckboxImages(int layoutKind) const;  // the ground of a panel, on displays that have one
    StoredPicture getListLineBackground(bool highlighted) const;
    StoredPicture getLogoSize() const;
    // These two are used under the display lock. A buffer has no more pixels than the display; null when there is none.
    std::shared_ptr<QImage> getImageBuffer(int index, int width, int height, bool create);
    std::shared_ptr<const QImage> getScreenImage() const;  // the page of the browser

private:
    friend class WindowLock;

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
    void makeCurrent(int screenId, Address address);
    void show(CPanel& panel);
    CPanel* selectNeighbour(int direction);
    void setStandingWidgetsVisible(bool visible);
    void commitCharacter(const CWidget* cursorOwner);

    std::map<int, Screen> m_screens;
    int m_frontScreen = 0;
    CPanel* m_shownPanel = nullptr;
    WidgetPointer<CTopLine> m_topLine;
    WidgetPointer<CAuxWidget> m_lineWidgets;
    WidgetPointer<CLcdTest> m_lcdTest;
    WidgetPointer<CScreenSaver> m_screenSaver;
    CSymbolLine* m_candidateStrip = nullptr;
    std::map<int, std::shared_ptr<QImage>> m_imageBuffers;
};

// The window semaphore: the display lock, for a task that chooses what is shown in several steps. What it has chosen
// shows when the lock is given back, since only then may an application be asked for its lines.
class WindowLock {
public:
    WindowLock();
    ~WindowLock();

    static void showAfterwards(int screenId);  // if the caller holds one and that screen is in front

private:
    std::optional<DisplayLock> m_lock;
};

// Decodes a JPEG or PNG into the image buffer of that index and size, at (x, y). 0 when it has no bytes, is no picture
// or has more pixels than the buffer; else 1.
int DrawImageBlob(const void* data, int x, int y, int width, int height, int unused, int size, int index);
