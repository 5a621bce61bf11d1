#include "manager/graphics/offered/koreanKeyboard.h"

#include <optional>
#include <string_view>

namespace {

constexpr char16_t FIRST_LETTER = 0x3131, LAST_LETTER = 0x318f;
constexpr char16_t FIRST_VOWEL = u'ㅏ', LAST_VOWEL = u'ㅣ';
constexpr char16_t FIRST_SYLLABLE = u'가', LAST_SYLLABLE = u'힣';
constexpr int VOWELS = 21, FINALS = 28;

// The letters by their index in a syllable. A syllable without a final consonant has `final` 0.
constexpr std::u16string_view INITIAL_LETTERS = u"ㄱㄲㄴㄷㄸㄹㅁㅂㅃㅅㅆㅇㅈㅉㅊㅋㅌㅍㅎ";
constexpr std::u16string_view FINAL_LETTERS = u" ㄱㄲㄳㄴㄵㄶㄷㄹㄺㄻㄼㄽㄾㄿㅀㅁㅂㅄㅅㅆㅇㅈㅊㅋㅌㅍㅎ";
static_assert(FINAL_LETTERS.size() == FINALS);

struct Compound {
    int whole, first, second;
};
constexpr Compound COMPOUND_VOWELS[] = {{9, 8, 0},   {10, 8, 1},   {11, 8, 20}, {14, 13, 4},
                                        {15, 13, 5}, {16, 13, 20}, {19, 18, 20}};
constexpr Compound COMPOUND_FINALS[] = {{3, 1, 19},  {5, 4, 22},  {6, 4, 27},  {9, 8, 1},   {10, 8, 16}, {11, 8, 17},
                                        {12, 8, 19}, {13, 8, 25}, {14, 8, 26}, {15, 8, 27}, {18, 17, 19}};

template <size_t count>
const Compound* split(const Compound (&compounds)[count], int whole) {
    for (const Compound& compound : compounds)
        if (compound.whole == whole)
            return &compound;
    return nullptr;
}

template <size_t count>
std::optional<int> join(const Compound (&compounds)[count], int first, int second) {
    for (const Compound& compound : compounds)
        if (compound.first == first && compound.second == second)
            return compound.whole;
    return std::nullopt;
}

bool isVowel(char16_t letter) {
    return letter >= FIRST_VOWEL && letter <= LAST_VOWEL;
}

bool isSyllable(char16_t character) {
    return character >= FIRST_SYLLABLE && character <= LAST_SYLLABLE;
}

bool isInitial(char16_t letter) {
    return INITIAL_LETTERS.find(letter) != INITIAL_LETTERS.npos;
}

struct Syllable {
    int initial = 0;
    int vowel = 0;
    int final = 0;

    char16_t character() const {
        return static_cast<char16_t>(FIRST_SYLLABLE + (initial * VOWELS + vowel) * FINALS + final);
    }
    // Returns the final consonant, the second one of a double consonant, or 0 if the syllable ends with a vowel.
    char16_t finalLetter() const {
        const Compound* compound = split(COMPOUND_FINALS, final);
        return final == 0 ? u'\0' : FINAL_LETTERS[compound ? compound->second : final];
    }
};

Syllable decomposeSyllable(char16_t character) {
    const int number = character - FIRST_SYLLABLE;
    return {number / (VOWELS * FINALS), number / FINALS % VOWELS, number % FINALS};
}

char16_t makeSyllable(char16_t consonant, char16_t vowel) {
    return Syllable{static_cast<int>(INITIAL_LETTERS.find(consonant)), vowel - FIRST_VOWEL}.character();
}

// Removes the letter that was typed last.
char16_t removeLastJamo(Syllable syllable) {
    if (syllable.final != 0) {
        const Compound* compound = split(COMPOUND_FINALS, syllable.final);
        syllable.final = compound ? compound->first : 0;
        return syllable.character();
    }
    const Compound* compound = split(COMPOUND_VOWELS, syllable.vowel);
    if (!compound)
        return INITIAL_LETTERS[syllable.initial];
    syllable.vowel = compound->first;
    return syllable.character();
}

// Returns the syllable with the letter added, or only the letter if the two do not combine.
char16_t addToSyllable(Syllable syllable, char16_t letter) {
    if (isVowel(letter)) {
        const Compound* compound = split(COMPOUND_VOWELS, syllable.vowel);
        const auto vowel = join(COMPOUND_VOWELS, compound ? compound->first : syllable.vowel, letter - FIRST_VOWEL);
        if (!vowel)
            return letter;
        syllable.vowel = *vowel;
        return syllable.character();
    }
    const size_t index = FINAL_LETTERS.find(letter, 1);
    if (index == FINAL_LETTERS.npos)
        return letter;
    const int added = static_cast<int>(index);
    const auto final = syllable.final == 0 ? added : join(COMPOUND_FINALS, syllable.final, added);
    if (!final)
        return letter;
    syllable.final = *final;
    return syllable.character();
}

}  // namespace

CKeyboardLogicKO* CKeyboardLogicKO::getInstance() {
    static CKeyboardLogicKO keyboard;
    return &keyboard;
}

bool CKeyboardLogicKO::isBreakChar(UNICODE_CHAR character) {
    return !isSyllable(character) && (character < FIRST_LETTER || character > LAST_LETTER);
}

UNICODE_CHAR CKeyboardLogicKO::processKey(UNICODE_CHAR key, const UNICODE_CHAR* text, int length) {
    const char16_t before = text && length > 0 ? text[length - 1] : u'\0';
    if (isVowel(key) && isInitial(before))
        return makeSyllable(before, key);
    if (!isSyllable(before))
        return key;

    const Syllable syllable = decomposeSyllable(before);
    if (key == BACKSPACE)
        return removeLastJamo(syllable);
    if (!isVowel(key) || syllable.final == 0)
        return addToSyllable(syllable, key);
    // The final consonant moves to a new syllable with the vowel.
    m_splitFirst = removeLastJamo(syllable);
    m_splitSecond = makeSyllable(syllable.finalLetter(), key);
    return SPLIT;
}
