#include "manager/resources/texts/textIds.h"

#include <array>
#include <stdexcept>

namespace {
struct Text {
    const char* symbol = nullptr;
    const UNICODE_CHAR* english = nullptr;
};

class TextTable {
public:
    constexpr TextTable() {
#define PHONE_TEXT(id, symbol, english) add(id, #symbol, u"" english);
#include "manager/resources/texts/texts.def"
#undef PHONE_TEXT
    }

    constexpr Text operator[](int id) const {
        return id >= 0 && id < TEXT_ID_COUNT ? texts[id] : Text();
    }

private:
    constexpr void add(int id, const char* symbol, const UNICODE_CHAR* english) {
        if (texts.at(id).symbol)
            throw std::logic_error("two texts share an id");  // a compile error, since the table is constexpr
        texts[id] = {symbol, english};
    }

    std::array<Text, TEXT_ID_COUNT> texts{};
};

constexpr TextTable table;
}  // namespace

const UNICODE_CHAR* englishText(int id) {
    return table[id].english;
}

const char* textSymbol(int id) {
    return table[id].symbol;
}
