// Draws a status screen, and lets the user type and scroll there.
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

    // `drawsAnew`: true for another screen, after leave(), and in another language. False: the user goes on typing and
    // reading where they were, unless `content` has another entry field or another long text. Either way the entry
    // field gets its text from `content`, so include there what the user has typed.
    void show(const StatusScreenContent& content, bool drawsAnew);
    // Call it when another application gets the display. The view then forgets its content, which may hold a password.
    void leave();

    // Lets the key type or scroll. Returns the `id` with which to call the screen's key handler. None: do not call it.
    std::optional<int> handleKey(int key);

    bool isEditing() const;                                    // the user can enter a text
    int editedLine() const { return m_content.selectedLine; }  // call it only if isEditing()
    std::u16string typedText() const;
    bool isTextOffered() const;  // the user has not touched the text yet, so the next character replaces it

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;

    // `former` is what the panel shows now; null: draw everything anew.
    void fillPanel(const StatusScreenContent* former);
    void fillList(CScrollPanel& panel);
    void showLongText(CScrollPanel& panel, const StatusScreenContent* former);
    void fillStartup(CLocalPanel& panel);
    void showEntry();
    void editStartupLine(CLocalPanel& panel);
    void showConfirmKey();
    void storeTypedText();

    std::optional<int> handleSoftKey(int position);
    void scroll(int key);

    mutable Mutex m_mutex;  // guards m_content, since other tasks may have the panel ask for its lines
    StatusScreenContent m_content;
    std::vector<D_SOFTKEY> m_softKeys;  // that are shown
    CPanel* m_panel = nullptr;
};
