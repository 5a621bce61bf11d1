#include "application/53xx/phone/screen/lists/buttonList.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "core/product/modelType.h"
#include "manager/data/setting.h"

namespace {

template <typename Condition>
std::vector<int> buttonsThat(const PhoneSnapshot& snapshot, Condition condition) {
    std::vector<int> found;
    for (int index = 0; index < snapshot.buttonCount; ++index)
        if (condition(snapshot.button(index)))
            found.push_back(index);
    return found;
}

bool FeaturesFillCAPage(int model) {
    const bool hasRoom = model == 5308 || model == 5311 || model == 5330 || model == 5340 || boardVariantFlag;
    return hasRoom && setting<eDATA_FBONCASCREEN>() == 1;
}

}  // namespace

void ButtonList::assign(std::vector<int> buttons) {
    const int selected = selectedButton();
    if (std::exchange(m_buttons, std::move(buttons)) == m_buttons)
        return;
    cursor.setCount(static_cast<int>(m_buttons.size()));
    cursor.select(positionOf(selected));
}

int ButtonList::buttonAt(int position) const {
    return position >= 0 && position < std::ssize(m_buttons) ? m_buttons[position] : NO_BUTTON;
}

int ButtonList::positionOf(int button) const {
    const auto found = std::ranges::find(m_buttons, button);
    return found == m_buttons.end() ? -1 : static_cast<int>(found - m_buttons.begin());
}

bool ButtonList::shows(int button) const {
    const int position = positionOf(button);
    return position >= 0 && cursor.shows(position);
}

std::vector<int> homeButtons(const PhoneSnapshot& snapshot, int pageSize) {
    if (setting<eDATA_PHNSCRALL>() == 1)
        return buttonsThat(snapshot,
                           [](const ButtonSnapshot& button) { return button.kind != ButtonSnapshot::unused; });
    std::vector<int> buttons = buttonsThat(snapshot, std::mem_fn(&ButtonSnapshot::isCallAppearance));
    if (FeaturesFillCAPage(snapshot.model.number))
        for (const int feature : featureButtons(snapshot))
            if (feature < PHONE_BUTTONS && std::ssize(buttons) < pageSize)
                buttons.push_back(feature);
    return buttons;
}

std::vector<int> featureButtons(const PhoneSnapshot& snapshot) {
    return buttonsThat(snapshot,
                       [](const ButtonSnapshot& button) { return button.kind == ButtonSnapshot::featureButton; });
}

std::vector<int> forwardingButtons(const PhoneSnapshot& snapshot) {
    return buttonsThat(snapshot, [](const ButtonSnapshot& button) { return IsFeatureStatusCode(button.feature); });
}
