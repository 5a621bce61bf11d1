// Two screens for the labels of the phone's buttons: one edits them, and one restores the defaults.
#pragma once

#include <optional>

#include "application/53xx/phone/callMgr.h"
#include "application/uimgr/services/pages/menuScreen.h"

// Lists the buttons in two tabs, call appearances and features, and edits the label of one button.
class CRelabelLabels : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override;
    void close() override;
    bool controlScreen(int key) override;              // left and right switch tabs; an open editor gets all keys
    bool handle(const TaskMessage& message) override;  // a press of a button edits its label

    // While this returns true, the keys of side panel and modules only select the label to edit. Thread-safe.
    static bool isOpen();

private:
    std::vector<LabelEdit> labels() const;  // of the buttons in this tab
    void showTab(bool features);
    MenuPage list();
    MenuPage editor() const;

    void edit(const LabelEdit& label);
    void editorKey(int key);
    void pauseEditor(bool paused);
    void save();
    void leaveEditor();

    bool m_featuresShown = false;
    std::optional<LabelEdit> m_editedLabel;  // std::nullopt while the list is shown
    int m_editedRow = 0;
    bool m_paused = false;  // a call has taken the dial pad from the editor
};

// Restores the default labels after a confirmation.
class CRestoreDefaultLabels : public MenuScreen {
public:
    MenuPage buildLines() override;
};
