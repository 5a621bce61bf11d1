/*
 * Follows the linked list that the constructors build, and sorts the names because the list has
 * the newest question first.
 */
#include "platform/questions/question.h"

#include <algorithm>

std::vector<std::string> unansweredQuestions() {
    std::vector<std::string> names;
    for (const QuestionBase* question = QuestionBase::first(); question; question = question->m_next)
        if (!question->answered())
            names.emplace_back(question->name());
    std::sort(names.begin(), names.end());
    return names;
}
