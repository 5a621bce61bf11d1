#include "application/53xx/phone/screen/sidePanel.h"

#include "application/53xx/phone/screen/rows/buttonRows.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

constexpr int FIRST_BUTTON = 3;  // the buttons before it are call appearances

bool wantsAttention(const ButtonSnapshot& button) {
    const bool flashes = button.statusRate == LampRate::held || button.statusRate == LampRate::ringing;
    return button.isRinging() || (button.feature == FEATURE_TEAM_BUTTON && flashes);
}

}  // namespace

int SidePanel::buttonOfKey(int position) const {
    return FIRST_BUTTON + m_page * KEYS + position;
}

// The display with larger text shows one call appearance less.
int SidePanel::PanelPosition(int button) const {
    const DisplayLayout& layout = ordinaryLayout();
    const int keys = exists() && layout.isLarge() ? setting<eDATA_PHNQUICKPANEL>() * KEYS / 2 : 0;
    const int first = FIRST_BUTTON + (keys < KEYS ? 1 : 0) - (layout.kind == DisplayLayout::largeAlternate ? 1 : 0);
    const int position = button - first - m_page * keys;
    return position >= 0 && position < keys ? position : -1;
}

void SidePanel::TogglePanelPage() {
    if (m_snapshot.model.hasPanelKeys() && !m_snapshot.nativeMode)
        m_page = 1 - m_page;
}

std::array<AuxLineUpdate, SidePanel::KEYS> SidePanel::lines() const {
    std::array<AuxLineUpdate, KEYS> lines;
    for (int position = 0; position < KEYS; ++position) {
        const ButtonSnapshot& button = m_snapshot.button(m_snapshot.nativeMode ? NO_BUTTON : buttonOfKey(position));
        lines[position] = {.kind = AuxLineUpdate::labelAndValue,
                           .value = m_snapshot.relabelling ? ICON_NONE : iconOf(button),
                           .highlight = !m_snapshot.relabelling && wantsAttention(button)};
        button.label.copy(lines[position].label, AuxLineUpdate::LABEL_LENGTH);
    }
    return lines;
}

void SidePanel::show() const {
    if (!m_snapshot.model.hasPanelKeys())
        return;
    if (CAuxWidget* widget = CViewManager::getInstance()->createLineWidgets())
        widget->applyLineUpdates(lines().data(), KEYS, true);
}
