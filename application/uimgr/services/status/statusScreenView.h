// Draws a status screen, and handles typing and scrolling.
#pragma once

#include <optional>
#include <string>

#include "application/uimgr/services/status/statusScreenContent.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"
#include "platform/tasks/mutex.h"

class CPanel;
class CScrollPanel;
class CLocalPanel;

class StatusScreenView : private CInterfaceScrollPanel {
public:
    StatusScreenView() = default;
    ~StatusScreenView();
    StatusScreenView(const StatusScreenView&) = delete;
    StatusScreenView& operator=(const StatusScreenView&) = delete;

    // Set `redraw` for another screen, after leave(), and after a change of language. Otherwise the cursor and the
    // scroll position stay, unless `content` has another entry field or another long text. The entry field always gets
    // its text from `content`, so include there what the user has typed.
    void show(const StatusScreenContent& content, bool redraw);
    // Call when another application gets the display. Clears the content, which may include a password.
    void leave();

    // Types or scrolls. Returns the `id` for the screen's key handler, or std::nullopt if it must not be called.
    std::optional<int> handleKey(int key);

    bool isEditing() const;
    int editedLine() const { return m_content.selectedLine; }  // call only if isEditing()
    std::u16string typedText() const;
    bool isTextOffered() const;  // the user has not edited the text yet, so the next character replaces it

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;

    // `previous` is what the panel currently shows, or nullptr to redraw everything.
    void fillPanel(const StatusScreenContent* previous);
    void fillList(CScrollPanel& panel);
    void showLongText(CScrollPanel& panel, const StatusScreenContent* previous);
    void fillStartup(CLocalPanel& panel);
    void showEntry();
    void editStartupLine(CLocalPanel& panel);
    void showConfirmKey();
    void storeTypedText();

    std::optional<int> handleSoftKey(int position);
    void scroll(int key);

    mutable Mutex m_mutex;  // guards m_content, since the panel may request lines from other tasks
    StatusScreenContent m_content;
    std::vector<D_SOFTKEY> m_softKeys;  // as shown
    CPanel* m_panel = nullptr;
};
