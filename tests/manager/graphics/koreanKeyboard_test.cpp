/*
 * Types keys into the Korean keyboard logic and compares the resulting text. A helper plays the
 * part of the text field, which has to carry out the answer to each key.
 */
#include "manager/graphics/offered/koreanKeyboard.h"

#include <gtest/gtest.h>

#include <string>

namespace {

constexpr char16_t BACKSPACE = CKeyboardLogicKO::BACKSPACE;

// Returns the text that a text field would contain after these keys.
std::u16string typed(std::u16string_view keys) {
    CKeyboardLogicKO& keyboard = *CKeyboardLogicKO::getInstance();
    std::u16string text;
    for (const char16_t key : keys) {
        // The answer tells what to do with the text: split the last character in two, replace it,
        // or let the key act as it is. After ㄱㅏㄴ the text is 간; another ㅏ answers SPLIT, which
        // leaves 가 and appends 나.
        const char16_t answer = keyboard.processKey(key, text.data(), static_cast<int>(text.size()));
        if (answer == CKeyboardLogicKO::SPLIT) {
            text.back() = keyboard.splitFirst();
            text += keyboard.splitSecond();
        } else if (answer != key) {
            text.back() = answer;
        } else if (key == BACKSPACE) {
            text.pop_back();
        } else {
            text += key;
        }
    }
    return text;
}

TEST(KoreanKeyboard, ComposesSyllables) {
    const struct {
        std::u16string_view keys, text;
    } cases[] = {
        {u"ㄱㅏ", u"가"},         {u"ㄱㅏㄴ", u"간"},
        {u"ㄱㅏㄴㅏ", u"가나"},  // the final consonant moves to the next syllable
        {u"ㄱㅏㄴㅈ", u"갅"},     {u"ㄱㅏㄴㅈㅏ", u"간자"},
        {u"ㄱㅏㄴㅈㄱ", u"갅ㄱ"}, {u"ㄱㅏㄸ", u"가ㄸ"},  // ㄸ cannot end a syllable
        {u"ㄱㅗㅏ", u"과"},       {u"ㄱㅗㅏㄴ", u"관"},
        {u"ㅏㅓ", u"ㅏㅓ"},       {u"ㅎㅏㄴㄱㅡㄹ", u"한글"},
        {u"A1", u"A1"},
    };
    for (const auto& [keys, text] : cases)
        EXPECT_EQ(typed(keys), text);
}

TEST(KoreanKeyboard, TakesLettersBackOneByOne) {
    std::u16string keys = u"ㄲㅗㅏㄴㅈ";
    for (const std::u16string_view left : {u"꽌", u"꽈", u"꼬", u"ㄲ", u""}) {
        // Each round types everything again with one more backspace, and each backspace takes back
        // one letter and not a whole syllable.
        keys += BACKSPACE;
        EXPECT_EQ(typed(keys), left);
    }
}

}  // namespace
