// The bar at the bottom of every panel: up to four keys at a time of up to sixteen, or a set of edit keys.
#pragma once

#include <array>
#include <string>

#include "manager/graphics/line/softKeyRecord.h"
#include "manager/graphics/widget/widget.h"

class CSoftkeyPanel : public CWidget {
public:
    static constexpr int KEYS = 16;
    static constexpr int POSITIONS = DisplayLayout::MOST_SOFT_KEYS;

    explicit CSoftkeyPanel(const DisplayLayout& layout);
    ~CSoftkeyPanel() override;

    int getBackgroundImage(std::string& name, CRect& crop) override;

    // -1 while edit keys are shown.
    int setSoftKeys(const D_SOFTKEY* records, int count);
    int setSoftKey(int index, const D_SOFTKEY& record);
    int deleteSoftKeys();
    // What a press at a position means: a SoftKeyType, with the key's index (-1 for none) and record.
    int getSoftKeyAt(int position, int* index = nullptr, D_SOFTKEY* record = nullptr);
    int setSoftKeyState(bool confirm, bool highlight, int index);

    int setEditSoftKeySet(int set);  // 0 to 8; -1: the one before
    int setSoftKeyMode(bool editKeys, int editType, bool repaint);
    int setCancelEnabled(bool enabled);
    int setTextPresent(bool present);
    void setDeleteEnabled(bool enabled);

protected:
    void draw() override;

private:
    struct Key;  // a record with its picture decoded

    void drawSoftKey(int position);
    void drawLabel(int position, const Key& key, int colour);
    void fillPositions();

    std::unique_ptr<std::array<Key, KEYS>> m_keys;
    int m_nAppKeyCount = 0;
    std::array<int, 6> m_anEditKind;
    int m_nEditKeyCount = 0;
    std::array<int, POSITIONS> m_anVisibleKind;
    int m_nKeyCount = 0;
    int m_nFirstKey = 0;
    int m_nEditType = 0;
    int m_nEditSet = 0;
    int m_nPrevEditSet = 0;
    bool m_bConfirmEnabled = false;
    bool m_bTextPresent = false;
    bool m_bCancelEnabled = true;
    bool m_bDeleteEnabled = false;
};
