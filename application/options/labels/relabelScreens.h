// Two screens for the labels of the phone's buttons: one gives a button another label, one restores all labels.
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
    bool controlScreen(int key) override;              // left and right change the tab; all keys go to an open editor
    bool handle(const TaskMessage& message) override;  // a press on a button begins to edit its label

    static bool isOpen();  // true: keys of side panel and modules come here, and do nothing else. Any task may ask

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
    std::optional<LabelEdit> m_edited;  // none: the list shows
    int m_editedRow = 0;
    bool m_paused = false;  // a call has the dial pad, and the editor waits
};

// Asks whether to restore the labels, and does so when the user agrees.
class CRestoreDefaultLabels : public MenuScreen {
public:
    MenuPage buildLines() override;
};
