// Lets the user give his buttons labels of his own, and take them all back.
#pragma once

#include <optional>

#include "application/53xx/phone/callMgr.h"
#include "application/uimgr/services/pages/menuScreen.h"

// Two tabs, call appearances and feature buttons, and the editor of one label.
class CRelabelLabels : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override;
    void close() override;
    bool controlScreen(int key) override;
    bool take(const TaskMessage& message) override;

    static bool isOpen();  // for any task

private:
    std::vector<LabelEdit> labels() const;  // of the tab
    void showTab(bool features);
    MenuPage list();
    MenuPage editor() const;

    void edit(const LabelEdit& label);
    void editorKey(int key);
    void pauseEditor(bool paused);
    void save();
    void leaveEditor();

    bool m_featuresShown = false;
    std::optional<LabelEdit> m_edited;
    int m_editedRow = 0;
    bool m_paused = false;  // a call has the dial pad
};

class CRestoreDefaultLabels : public MenuScreen {
public:
    MenuPage buildLines() override;
};
