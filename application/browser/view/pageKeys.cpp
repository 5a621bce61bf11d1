#include "application/browser/view/pageKeys.h"

#include <algorithm>
#include <deque>

#include "application/uimgr/services/status/statusScreenContent.h"
#include "manager/graphics/display/displayLayout.h"

namespace {

using Type = WBDo::Type;

constexpr int ICON_HOME = 41, ICON_PLAIN_HOME = 259, ICON_RELOAD = 43, ICON_SMALL_RELOAD = 93, ICON_STOP_LOADING = 44;

std::u16string labelOf(const WBDo& key, const PageState& page) {
    constexpr size_t MAX_LENGTH = 20;
    if (!key.label.empty())
        return page.variables.expandShown(key.label.substr(0, MAX_LENGTH));
    switch (key.type) {
        case Type::accept:
            return ScreenText(SK_ACCEPT).inCurrentLanguage();
        case Type::remove:
            return ScreenText(SK_DELETE).inCurrentLanguage();
        case Type::help:
            return ScreenText(SK_HELP).inCurrentLanguage();
        case Type::options:
            return u"Options";
        case Type::prev:
            return ScreenText(SK_BACK).inCurrentLanguage();
        case Type::reset:
            return ScreenText(SK_REFRESH).inCurrentLanguage();
        case Type::exit:
            return ScreenText(SK_EXIT).inCurrentLanguage();
        case Type::testing:
            return u"?";
        default:
            return u"Unknown";
    }
}

int iconOf(Type type, int layoutKind) {
    switch (type) {
        case Type::home:
            return layoutKind == DisplayLayout::medium ? ICON_PLAIN_HOME : ICON_HOME;
        case Type::refresh:
            return layoutKind == DisplayLayout::small ? ICON_SMALL_RELOAD : ICON_RELOAD;
        case Type::stop:
            return ICON_STOP_LOADING;
        default:
            return 0;
    }
}

// `pictures` must stay valid until the panel has copied the record.
D_SOFTKEY recordOf(const WBDo& key, const PageState& page, bool isLoading, std::deque<TwoColourPicture>& pictures) {
    D_SOFTKEY record;
    const int icon = key.label.empty() ? iconOf(key.type, ordinaryLayout().kind) : 0;
    if (icon != 0) {
        const bool isHidden = key.type == Type::stop ? !isLoading : key.type == Type::refresh && isLoading;
        record.nType = isHidden ? SOFTKEY_NONE : SOFTKEY_ICON;
        record.labelId = icon;
        return record;
    }
    const DeckPicture* picture = key.image ? page.picture(*key.image) : nullptr;
    if (picture) {
        picture->fillSoftKey(record, pictures.emplace_back());
        return record;
    }
    const std::u16string label = key.image ? ScreenText(TEXT_NO_IMAGE).inCurrentLanguage() : labelOf(key, page);
    record.nType = SOFTKEY_TEXT;
    std::ranges::copy(label.substr(0, D_SOFTKEY::LABEL_LENGTH), record.label);
    return record;
}

}  // namespace

void PageKeys::show(CPanel& panel, const PageState& page, bool hasHome, bool isLoading) {
    m_keys.clear();
    for (const auto& key : page.card().dos)
        m_keys.push_back(*key);
    if (hasHome)
        m_keys.push_back({.type = Type::home});
    if (ordinaryLayout().isLarge()) {
        m_keys.push_back({.type = isLoading ? Type::stop : Type::refresh});
    } else {
        m_keys.push_back({.type = Type::refresh});
        m_keys.push_back({.type = Type::stop});
    }
    m_keys.resize(std::min<size_t>(m_keys.size(), CSoftkeyPanel::KEYS));
    std::deque<TwoColourPicture> pictures;
    std::vector<D_SOFTKEY> records;
    for (const WBDo& key : m_keys)
        records.push_back(recordOf(key, page, isLoading, pictures));
    panel.setSoftKeys(records.data(), static_cast<int>(records.size()), true);
}

const WBDo* PageKeys::at(int index) const {
    return index >= 0 && index < std::ssize(m_keys) ? &m_keys[index] : nullptr;
}
