/*
 * Keeps rule names unique by erasing before appending, so a replaced rule moves to the end of the
 * list.
 */
#include "manager/maint/filter/filterRuleSet.h"

#include <algorithm>
#include <utility>

void CFilterRuleSet::ReplaceRule(CFilterRule rule) {
    RemoveRuleByName(rule.name);
    rules.push_back(std::move(rule));
}

bool CFilterRuleSet::RemoveRuleByName(std::string_view name) {
    return std::erase_if(rules, [name](const CFilterRule& rule) { return rule.name == name; }) != 0;
}
