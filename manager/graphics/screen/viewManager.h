// Owns every panel of the phone, and decides which of them is on the display.
//
// Each application has a screen with one or more panels. The address of a panel has three numbers: the screen id is the
// number of the application's task (taskNumbers.h); view (0 to 21) and panel id (0 to 43) are chosen by the
// application. Each screen has a current panel. The display shows the current panel of the screen in front. Any task
// may call.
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
#include "platform/lifetime/neverDestroyed.h"

class CAuxWidget;
class CLcdTest;
class CPanel;
class CScreenSaver;
class CScrollPanel;
class CSymbolLine;
class CTopLine;
class QImage;

enum PanelType {
    PANEL_SCROLL = 0,              // a list. All numbers that are missing here mean the same
    PANEL_LOCAL = 5,               // localPanel.h
    PANEL_WEB = 6,                 // webPanel.h
    PANEL_IDLE = 7,                // idlePanel.h
    PANEL_SCROLL_ZPX = 16,         // a list of the call server for small offices (zpxPanel.h)
    PANEL_SCROLL_8LINES_ZPX = 19,  // the same in two columns
};

// A picture that is part of the program. No bytes: there is no such picture.
struct StoredPicture {
    std::span<const uint8_t> bytes;  // PNG or JPEG
    int width = 0;
    int height = 0;
};

class CViewManager {
public:
    static CViewManager* getInstance();

    // The GUI task calls it once: it makes the widgets that are always shown, and the panel of the browser.
    void createStandingWidgets();
    void reset();  // deletes every panel and widget, for tests

    // --- Panels. They are made when first asked for, and stay. Null: the numbers are not in the ranges above ---
    // getPanel and getPanelWithLines also return null when the panel exists, but is not a list. panelType (a PanelType)
    // and capacity count only when the panel is made. `capacity`: a list takes memory for so many lines at once;
    // AUTOMATIC: for none.
    CScrollPanel* getPanel(int screenId, int view, int panelId);
    CScrollPanel* getPanelWithLines(int screenId, int view, int panelId, int capacity);
    CPanel* getOrCreatePanel(int screenId, int view, int panelId, int panelType, int capacity = AUTOMATIC);

    // --- What is shown ---
    // A panel that comes to the display calls its application for the lines of its list. So hold no lock but a
    // WindowLock when you call these.

    // Makes an existing panel the current one of its screen. What the user has typed in the former panel is forgotten.
    // Null: there is no such panel.
    CPanel* setCurrentScrollPanel(int screenId, int view, int panelId, int unused = 0);
    // Brings a screen to the front, unless the user works with another application. Returns the screen's current panel,
    // in front or not. Null: it has none, and nothing changes.
    CPanel* showScreen(int screenId);
    CPanel* getCurrentPanel(int screenId);          // of that screen, in front or not. Null: it has none
    CPanel* getCurrentPanel();                      // of the screen in front. Null: there is none; the log says so
    void showTitleTimer(const UNICODE_CHAR* text);  // shows a text at the right of every title line; null removes it
    // These three concern the screen in front. They return null when it has no such panel. Nothing in the phone calls
    // them.
    CPanel* getViewPanel(int view);  // the panel that was last current in this view
    CPanel* selectPreviousPanel();   // makes the neighbouring panel of the same view current, and returns it
    CPanel* selectNextPanel();       // after the last panel comes the first one

    // --- Widgets beside the panels ---
    CTopLine* getTopLine();  // never null
    // Shows or hides the candidate strip (symbolLine.h), which the caller puts on a panel.
    CSymbolLine* createAuxWidget(bool show);
    CSymbolLine* getAuxWidget();      // the same strip; null before the first createAuxWidget()
    CAuxWidget* createLineWidgets();  // the row of cells for buttons (auxWidget.h); null on small and medium displays
    int showLcdTest(bool show);       // covers the display with one colour, or uncovers it. Returns 1
    int showScreenSaver(bool show);   // starts or ends the screen saver. Returns 1
    // The path of the next picture for the screen saver. Empty: there is none, and the logo is shown. It reads files,
    // so do not call it under the display lock.
    std::string findScreenSaverPicture();

    // --- Layout ---
    // Both return the same: the layout of an ordinary list on this phone. A panel with other lines has its own
    // (CWidget::layout).
    const DisplayLayout& getCurrentLayout() const;
    const DisplayLayout& getModelLayout() const;

    // --- Pictures. Nothing in the phone uses these; they are defined in offered/ ---
    StoredPicture getCheckboxImages(int layoutKind) const;  // in spite of its name, the picture behind a panel
    StoredPicture getListLineBackground(bool highlighted) const;
    StoredPicture getLogoSize() const;  // the whole logo, not only its size
    // An image to draw into, by a number that the caller chooses. `create`: makes it, or replaces one of another size
    // by an empty one. Without `create` the size does not count. Null: there is none, or it would have more pixels than
    // the display. Use it under the display lock.
    std::shared_ptr<QImage> getImageBuffer(int index, int width, int height, bool create);
    std::shared_ptr<const QImage> getScreenImage() const;  // the visible page of the browser

private:
    friend class WindowLock;

    friend class NeverDestroyed<CViewManager>;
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
    CPanel* selectNeighbour(int direction);  // 1: the next panel, -1: the previous one
    void setStandingWidgetsVisible(bool visible);
    void commitCharacter(const CWidget* cursorOwner);

    std::map<int, Screen> m_screens;
    int m_frontScreen = 0;
    CPanel* m_shownPanel = nullptr;  // the panel that is on the display
    WidgetPointer<CTopLine> m_topLine;
    WidgetPointer<CAuxWidget> m_lineWidgets;
    WidgetPointer<CLcdTest> m_lcdTest;
    WidgetPointer<CScreenSaver> m_screenSaver;
    CSymbolLine* m_candidateStrip = nullptr;
    std::map<int, std::shared_ptr<QImage>> m_imageBuffers;
};

// The display lock for a task that chooses in several steps what is shown. The chosen panel shows only when the lock is
// released, since no application may be asked for its lines under the lock.
class WindowLock {
public:
    WindowLock();
    ~WindowLock();

    // Shows the current panel of that screen once the calling task has released its lock. No effect when the task has
    // no WindowLock, or when another screen is in front.
    static void showAfterwards(int screenId);

private:
    std::optional<DisplayLock> m_lock;
};

// Draws a JPEG or PNG at (x, y) into the image of CViewManager::getImageBuffer(index, width, height, true). 0: the data
// are not a picture, the picture has more pixels than that image, or the image more than the display. Otherwise 1, also
// for null data. Defined in offered/.
int DrawImageBlob(const void* data, int x, int y, int width, int height, int unused, int size, int index);
