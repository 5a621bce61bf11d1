#include "platform/delegates/delegate.h"

#include <algorithm>

std::vector<std::string> unboundDelegates() {
    std::vector<std::string> names;
    for (const DelegateBase* delegate = DelegateBase::first(); delegate; delegate = delegate->m_next)
        if (!delegate->isBound())
            names.emplace_back(delegate->name());
    std::sort(names.begin(), names.end());
    return names;
}
