#include "manager/graphics/offered/softKeyTemplates.h"

#include <algorithm>
#include <array>

#include "core/keys/keyCodes.h"
#include "core/product/modelType.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/resources/texts/textIds.h"
#include "platform/console/console.h"

namespace {

constexpr int TEMPLATES = 109;

struct TemplateKey {
    int type = SOFTKEY_NONE;
    int textId = NO_TEXT_ID;
    int touchCode = TOUCH_NoAction;
    bool highlighted = false;
};

struct Template {
    static constexpr int MAX_KEYS = 10;
    int count = 0;
    std::array<TemplateKey, MAX_KEYS> keys;
};

using Templates = std::array<Template, TEMPLATES>;

constexpr TemplateKey none;
constexpr TemplateKey text(int textId, int touchCode = TOUCH_NoAction) {
    return {SOFTKEY_TEXT_ID, textId, touchCode, false};
}
constexpr TemplateKey selected(int textId, int touchCode = TOUCH_NoAction) {
    return {SOFTKEY_TEXT_ID, textId, touchCode, true};
}
constexpr TemplateKey panel(SoftKeyType type, int touchCode = TOUCH_NoAction) {
    return {type, NO_TEXT_ID, touchCode, false};
}
constexpr TemplateKey named(SoftKeyType type, int textId) {
    return {type, textId, TOUCH_NoAction, false};
}

template <typename... Keys>
constexpr Template row(Keys... keys) {
    return {sizeof...(keys), {keys...}};
}

constexpr Templates LARGE_DISPLAY = [] {
    Templates rows;
#define SOFTKEYS(number, ...) rows[number] = row(__VA_ARGS__);
#define SMALL_SOFTKEYS(number, ...)
#include "manager/graphics/offered/softKeyTemplates.def"
#undef SOFTKEYS
#undef SMALL_SOFTKEYS
    return rows;
}();

constexpr Templates SMALL_DISPLAY = [] {
    Templates rows = LARGE_DISPLAY;
#define SOFTKEYS(number, ...)
#define SMALL_SOFTKEYS(number, ...) rows[number] = row(__VA_ARGS__);
#include "manager/graphics/offered/softKeyTemplates.def"
#undef SOFTKEYS
#undef SMALL_SOFTKEYS
    return rows;
}();

// The conference model has different labels for the keys of a call.
int conferenceText(int textId) {
    constexpr std::array<std::pair<int, int>, 11> TEXTS = {{{SK_ANS_HOLD, SK_TOUCH_ANSWER_HOLD},
                                                            {SK_ANS_DROP, SK_TOUCH_ANSWER_DROP},
                                                            {SK_ANSWER, SK_TOUCH_ANSWER},
                                                            {SK_IGNORE, SK_TOUCH_IGNORE},
                                                            {SK_TRANSFER, SK_TOUCH_TRANSFER},
                                                            {SK_DROP, SK_TOUCH_DROP},
                                                            {SK_JOIN, SK_TOUCH_JOIN},
                                                            {SK_ADD, SK_TOUCH_ADD},
                                                            {SK_DETAILS, SK_TOUCH_DETAILS},
                                                            {SK_COMPLETE, SK_TOUCH_COMPLETE},
                                                            {SK_REFRESH, SK_TOUCH_REFRESH}}};
    const auto replaced =
        std::find_if(TEXTS.begin(), TEXTS.end(), [&](const auto& pair) { return pair.first == textId; });
    return replaced != TEXTS.end() ? replaced->second : textId;
}

// Prints an error on the console and returns nullptr if there is no such template, or if it has more keys than
// `capacity`.
const Template* findTemplate(const char* caller, int number, int capacity) {
    if (number < 0 || number >= TEMPLATES) {
        printLine("%s Error: requesting for a non existing template %d", caller, number);
        return nullptr;
    }
    const Template& found = (usesLargeDisplayTemplates() ? LARGE_DISPLAY : SMALL_DISPLAY)[number];
    if (found.count <= capacity)
        return &found;
    printLine("%s Error: output array of %d is smaller than required %d", caller, number, found.count);
    return nullptr;
}

}  // namespace

int prepareSKTemplate(int number, D_SOFTKEY* records, int capacity) {
    const Template* found = findTemplate(__func__, number, capacity);
    if (!found)
        return 0;
    for (int i = 0; i < found->count; ++i) {
        const TemplateKey& key = found->keys[i];
        records[i].nType = key.type;
        records[i].bHighlighted = key.highlighted;
        records[i].nTouchCode = key.touchCode;
        records[i].labelId = eModelType == MODELTYPE_NOTSET ? conferenceText(key.textId) : key.textId;
    }
    return found->count;
}

int prepareSKConfigTemplate(int number, int* types, int capacity) {
    const Template* found = findTemplate(__func__, number, capacity);
    if (!found)
        return 0;
    for (int i = 0; i < found->count; ++i)
        types[i] = found->keys[i].type;
    return found->count;
}

int prepareSKTemplateCount() {
    return DisplayLayout::MAX_SOFT_KEYS;
}

bool usesLargeDisplayTemplates() {
    return eModelType == MODELTYPE5321 || eModelType == MODELTYPE5341 || eModelType == MODELTYPE_NOTSET;
}
