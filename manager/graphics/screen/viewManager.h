// Owns all panels of the phone, and decides which of them is on the display.
//
// Each application has a screen with one or more panels. Three numbers identify a panel: the screen id, which is the
// number of the application's task (taskNumbers.h), and a view (0 to 21) and a panel id (0 to 43), which the
// application chooses. Each screen has a current panel. The display shows the current panel of the front screen.
// Thread-safe.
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
    PANEL_SCROLL = 0,              // a list; numbers that are missing here mean the same
    PANEL_LOCAL = 5,               // localPanel.h
    PANEL_WEB = 6,                 // webPanel.h
    PANEL_IDLE = 7,                // idlePanel.h
    PANEL_SCROLL_ZPX = 16,         // a list of the small-office call server (zpxPanel.h)
    PANEL_SCROLL_8LINES_ZPX = 19,  // the same in two columns
};

// A picture that is part of the program. `bytes` is empty if the picture does not exist.
struct StoredPicture {
    std::span<const uint8_t> bytes;  // PNG or JPEG
    int width = 0;
    int height = 0;
};

class CViewManager {
public:
    static CViewManager* getInstance();

    // Creates the widgets that are always shown, and the panel of the browser. Called once by the GUI task.
    void createPermanentWidgets();
    void reset();  // deletes every panel and widget, for tests

    // --- Panels. They are created on first use, and never deleted ---
    // Return nullptr if a number is out of range; getPanel and getPanelWithLines also if the existing panel is not a
    // list. panelType (a PanelType) and capacity are only used when the panel is created: a list reserves memory for
    // `capacity` lines, or none if it is AUTOMATIC.
    CScrollPanel* getPanel(int screenId, int view, int panelId);
    CScrollPanel* getPanelWithLines(int screenId, int view, int panelId, int capacity);
    CPanel* getOrCreatePanel(int screenId, int view, int panelId, int panelType, int capacity = AUTOMATIC);

    // --- What is shown ---
    // A panel that is brought to the display requests the lines of its list from its application. Therefore hold no
    // lock except a WindowLock when you call these.

    // Makes an existing panel the current one of its screen, and discards what the user has typed in the previous one.
    // Returns nullptr if there is no such panel.
    CPanel* setCurrentScrollPanel(int screenId, int view, int panelId, int unused = 0);
    // Brings a screen to the front, unless another application has the focus. Returns the screen's current panel in
    // either case. Does nothing and returns nullptr if the screen has none.
    CPanel* showScreen(int screenId);
    CPanel* getCurrentPanel(int screenId);  // of this screen, in front or not; nullptr if it has none
    CPanel* getCurrentPanel();              // of the front screen. Logs a warning and returns nullptr if it has none
    void showTitleTimer(const UNICODE_CHAR* text);  // at the right end of every title line; nullptr removes it
    // These three are for the front screen, and return nullptr if it has no such panel. Nothing in the phone calls
    // them.
    CPanel* getViewPanel(int view);  // the panel that was last current in this view
    CPanel* selectPreviousPanel();   // makes the previous panel of the same view current, and returns it
    CPanel* selectNextPanel();       // the first panel follows the last one

    // --- Widgets beside the panels ---
    CTopLine* getTopLine();  // never nullptr
    // Shows or hides the candidate strip (symbolLine.h), which the caller puts on a panel.
    CSymbolLine* createAuxWidget(bool show);
    CSymbolLine* getAuxWidget();  // the same strip; nullptr before the first createAuxWidget()
    // Returns the row of cells for buttons (auxWidget.h), or nullptr on small and medium displays.
    CAuxWidget* createLineWidgets();
    int showLcdTest(bool show);      // covers the display with one colour, or uncovers it. Returns 1
    int showScreenSaver(bool show);  // starts or ends the screen saver. Returns 1
    // Returns the path of the next picture for the screen saver, or an empty string if it is to show the logo. Reads
    // files: do not call it under the display lock.
    std::string findScreenSaverPicture();

    // --- Layout ---
    // Both return the layout of an ordinary list on this phone. Panels with other lines have their own
    // (CWidget::layout).
    const DisplayLayout& getCurrentLayout() const;
    const DisplayLayout& getModelLayout() const;

    // --- Pictures. Nothing in the phone uses these; they are defined in offered/ ---
    StoredPicture getCheckboxImages(int layoutKind) const;  // the background of a panel, not check boxes
    StoredPicture getListLineBackground(bool highlighted) const;
    StoredPicture getLogoSize() const;  // the logo with its size
    // Returns an image to draw into, identified by a number that the caller chooses. With `create`, creates it, or
    // replaces one of another size with an empty one; without it, the size is ignored. Returns nullptr if there is
    // none, or if it would have more pixels than the display. Use the image under the display lock.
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
    void setPanelAndTopLineVisible(bool visible);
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

// The display lock for changing in several steps which panel is shown. The panel appears when the lock is released,
// since it may have to request lines from its application, which is not allowed under the lock.
class WindowLock {
public:
    WindowLock();
    ~WindowLock();

    // Shows the current panel of this screen when the calling task releases its lock. Has no effect if the task has no
    // WindowLock, or if another screen is in front.
    static void showAfterwards(int screenId);

private:
    std::optional<DisplayLock> m_lock;
};

// Draws a JPEG or PNG at (x, y) into the image of CViewManager::getImageBuffer(index, width, height, true). Returns 0
// if the data are not a picture, the picture has more pixels than the image, or the image more than the display.
// Otherwise returns 1, even if `data` is nullptr. Defined in offered/.
int DrawImageBlob(const void* data, int x, int y, int width, int height, int unused, int size, int index);
