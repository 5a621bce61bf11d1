// The bar at the bottom of every panel: up to four keys at a time of up to sixteen, or a set of edit keys.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "manager/graphics/line/softKeyRecord.h"
#include "manager/graphics/widget/widget.h"

class CSoftkeyPanel : public CWidget {
public:
    static constexpr int KEYS = 16;
    static constexpr int POSITIONS = DisplayLayout::MOST_SOFT_KEYS;
    using Records = std::array<D_SOFTKEY, KEYS>;

    // The keys that show while a text is entered, named for those that set them apart.
    enum EditSet {
        EDIT_SET_FORMER = -1,  // the one before the last change
        EDIT_SET_NONE = 0,
        EDIT_SET_SAVE = 1,
        EDIT_SET_ENTER = 2,
        EDIT_SET_DONE = 3,
        EDIT_SET_SYMBOLS = 4,
        EDIT_SET_APPLICATION = 5,  // the application's own keys stay
        EDIT_SET_SLEEP_AND_LIGHT = 6,
        EDIT_SET_SLEEP = 7,
        EDIT_SET_CANCEL = 8,
    };

    explicit CSoftkeyPanel(const DisplayLayout& layout);
    ~CSoftkeyPanel() override;

    int getBackgroundImage(std::string& name, CRect& crop) override;
    void repaint() override;

    // These two answer -1 while edit keys are shown.
    int setSoftKeys(const D_SOFTKEY* records, int count);
    int setSoftKey(int index, const D_SOFTKEY& record);  // the key keeps its type; 0 when there is no such key
    int deleteSoftKeys();
    // Tells what the positions show: type, highlight and text id. Fills as many records as there are keys, at least
    // count, and says in count how many. -1 for a count below 1.
    int updateSoftKeys(Records& records, int& count) const;
    // What a press at a position means: a SoftKeyType, with the key's index (-1 for none) and record. Pages on at
    // "More".
    int getSoftKeyAt(int position, int* index = nullptr, D_SOFTKEY* record = nullptr);
    int setSoftKeyState(bool confirm, bool highlight, int index);

    int setEditSoftKeySet(int set);  // an EditSet
    int setSoftKeyMode(bool editKeys, int editType, bool repaint);
    int setCancelEnabled(bool enabled);
    int setTextPresent(bool present);
    void setDeleteEnabled(bool enabled);  // without a repaint

protected:
    void draw() override;

private:
    struct Colours {
        int text = COLOUR_WHITE;
        int ground = COLOUR_BLACK;
    };
    struct Key;  // a record with its picture decoded

    static Key makeKey(const D_SOFTKEY& record);
    std::vector<int> editKeySet(int set) const;
    int keyCount() const;
    bool hasPages() const { return keyCount() > m_layout.softKeyCount; }
    int kindOf(int index) const;  // SOFTKEY_NONE past the last key
    bool isMoreKey(int position) const;
    const Key* applicationKeyAt(int position) const;  // null where none shows
    void fillPositions();
    void showNextKeys();
    int pressed(int kind);

    std::u16string_view labelAt(int position) const;
    std::u16string meaningAt(int position) const;
    bool isEmpty(int position) const;
    void drawSoftKey(int position);
    Colours coloursOf(int position) const;
    void drawGround(const CRect& box, int colour);
    void drawContent(int position, const CRect& box, int colour);
    void drawPicture(const Key& key, const CRect& box);
    void drawLabel(std::u16string_view label, const CRect& box, int colour);
    int getEditTypeLabel() const;
    int ownLabel(int kind) const;

    std::unique_ptr<std::array<Key, KEYS>> m_keys;
    int m_nAppKeyCount = 0;
    std::vector<int> m_editKeys;
    bool m_bEditKeysShown = false;
    std::array<int, POSITIONS> m_anVisibleKind;
    int m_nFirstKey = 0;  // of all that are shown in turn
    int m_nEditType = 0;
    int m_nEditSet = EDIT_SET_NONE;
    int m_nPrevEditSet = EDIT_SET_NONE;
    bool m_bConfirmEnabled = false;
    bool m_bTextPresent = false;
    bool m_bCancelEnabled = true;
    bool m_bDeleteEnabled = false;
};
