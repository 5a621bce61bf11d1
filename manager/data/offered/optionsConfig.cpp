#include "manager/data/offered/optionsConfig.h"
#include "platform/console/console.h"

bool COptionsConfig::IsConfigurableOptionTrue(OptionSet set, int option) const {
    const auto& options = m_options[set];
    if (option >= 0 && option < static_cast<int>(options.size()))
        return options[option];
    printLine("%s:configurableOption out of range: %d", __func__, option);
    return false;
}

int COptionsConfig::GetOptionLabel(int label) const {
    if (label >= 0 && label < static_cast<int>(m_labels.size()))
        return m_labels[label];
    printLine("%s:Label out of range!", __func__);
    return DEFAULT_LABEL;
}
