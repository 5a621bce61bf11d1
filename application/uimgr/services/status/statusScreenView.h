// Draws a status screen on panels of its own, and lets the user type and scroll there.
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

    // Brings it to the front. The screen that is there already keeps what the user is typing.
    void show(const StatusScreenContent& content, bool isNewScreen);
    // Another application takes the display. What was typed stays with the screen only: it may be a password.
    void leave();

    // Types or scrolls; then what the key is for the owner of the screen: an index or code, as CStatusAppScreen has it,
    // or nothing.
    std::optional<int> takeKey(int key);

    bool isEditing() const;
    int editedLine() const { return m_content.selectedLine; }
    std::u16string typedText() const;
    bool isTextOffered() const;  // the user has not changed it yet, and the next character replaces it

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;

    void fillPanel(const StatusScreenContent* former);  // null: nothing of it stays
    void fillList(CScrollPanel& panel);
    void showLongText(CScrollPanel& panel, const StatusScreenContent* former);
    void fillStartup(CLocalPanel& panel);
    void showEntry();
    void editStartupLine(CLocalPanel& panel);
    void showConfirmKey();
    void keepTypedText();

    std::optional<int> takeSoftKey(int position);
    void scroll(int key);

    mutable Mutex m_mutex;  // the panel may ask for its lines from another task
    StatusScreenContent m_content;
    std::vector<D_SOFTKEY> m_softKeys;  // as shown
    CPanel* m_panel = nullptr;
};
