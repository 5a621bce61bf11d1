#include "platform/questions/question.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

Question<int(int)> doubled{"doubled", -1};

TEST(Question, AnswersNeutrallyUntilItsOwnerIsInstalled) {
    EXPECT_EQ(doubled(4), -1);
    EXPECT_THAT(unansweredQuestions(), testing::Contains("doubled"));

    doubled.answerWith([](int n) { return 2 * n; });
    EXPECT_EQ(doubled(4), 8);
    EXPECT_THAT(unansweredQuestions(), testing::Not(testing::Contains("doubled")));
}

}  // namespace
