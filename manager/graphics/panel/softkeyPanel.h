// The bar at the bottom of every panel, with the labels of the soft keys. It has four positions for up to sixteen keys:
// with more than four the last position is "More", which shows the next ones.
//
// The keys are those of the application. While the user enters a text, the panel's own edit keys stand there instead.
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
    static constexpr int POSITIONS = DisplayLayout::MAX_SOFT_KEYS;
    using Records = std::array<D_SOFTKEY, KEYS>;

    // Sets of edit keys, for setEditSoftKeySet(). The sets with "Save", "Enter" or "Done" also have keys to correct the
    // text. On a model whose number ends in 10, the sets with "Enter" have only "Bksp" and "Enter". The key for the
    // light of the display may be empty.
    enum EditSet {
        EDIT_SET_FORMER = -1,          // the set before the present one
        EDIT_SET_NONE = 0,             // for the end of the text entry: empties "Save" and its like, "Bksp" and "Clear"
        EDIT_SET_SAVE = 1,             // "Save" and "Cancel"
        EDIT_SET_ENTER = 2,            // "Enter" and "Cancel"; after setCancelEnabled(false) "Enter" and the light key
        EDIT_SET_DONE = 3,             // "Done" and "Cancel"
        EDIT_SET_SYMBOLS = 4,          // "Insert" and "Back", for the symbol picker
        EDIT_SET_APPLICATION = 5,      // the application's own keys stay
        EDIT_SET_SLEEP_AND_LIGHT = 6,  // "Enter", "Sleep" and the key for the light of the display
        EDIT_SET_SLEEP = 7,            // "Enter" and "Sleep"
        EDIT_SET_CANCEL = 8,           // "Enter" and "Cancel", never the key for the light
    };

    explicit CSoftkeyPanel(const DisplayLayout& layout);
    ~CSoftkeyPanel() override;

    int getBackgroundImage(std::string& name, CRect& crop) override;
    void repaint() override;

    // The functions below answer 1 unless a comment says otherwise.

    // The application's keys. The first three functions do not repaint. After "More" setSoftKeys() goes on showing the
    // later keys: to begin with the first ones, call deleteSoftKeys() before.
    int setSoftKeys(const D_SOFTKEY* records, int count);  // -1: edit keys show, so nothing has changed
    // Changes one key, but not its type. 0: there is no such key; -1: edit keys show, so nothing has changed.
    int setSoftKey(int index, const D_SOFTKEY& record);
    int deleteSoftKeys();  // also empties the bar, whichever keys show
    // Only reads what the positions show: type, highlight and text id. Fills `count` records, but at least one for each
    // key, and sets `count` to that number. Records without a position get SOFTKEY_NONE. -1: the count was below 1.
    int updateSoftKeys(Records& records, int& count) const;

    // Handles a press on the key at a position, from 0, and returns the SoftKeyType that the press means. "More" shows
    // the next keys. `record` gets the application's record, or only the type of an edit key. `index` gets the number
    // of the key, from 0, if the result is SOFTKEY_SAVE, SOFTKEY_OWN_TEXT or SOFTKEY_TEXT, and otherwise -1.
    int getSoftKeyAt(int position, int* index = nullptr, D_SOFTKEY* record = nullptr);
    // `confirm`: there is something to confirm, so "Save" and its like show. The application's key `index` stands out
    // if `confirm` and `highlight` are true, and otherwise looks as usual. With `index` -1 no key changes its look.
    int setSoftKeyState(bool confirm, bool highlight, int index);

    // The edit keys. What the last three functions empty is also empty among the application's keys.
    int setEditSoftKeySet(int set);  // an EditSet. It shows after setSoftKeyMode(true, ...)
    // True: the edit keys show, unless the set is EDIT_SET_APPLICATION; false: the application's keys. `editType` is
    // the EditType that the key SOFTKEY_EDIT_TYPE names.
    int setSoftKeyMode(bool editKeys, int editType, bool repaint);
    int setCancelEnabled(bool enabled);   // false: the key "Cancel" is empty
    int setTextPresent(bool present);     // false: there is no text, so the keys to correct it are empty
    void setDeleteEnabled(bool enabled);  // false: "Bksp" is empty: nothing is before the cursor. Does not repaint

protected:
    void draw() override;

private:
    struct Colours {
        int text = COLOUR_WHITE;
        int ground = COLOUR_BLACK;
    };
    struct Key;  // a record with its picture decoded

    // "Kind" means the SoftKeyType of a key.
    static Key makeKey(const D_SOFTKEY& record);
    std::vector<int> editKeySet(int set) const;  // the kinds of the keys
    int keyCount() const;                        // of the application's keys or the edit keys, whichever show
    bool hasPages() const { return keyCount() > m_layout.softKeyCount; }
    int kindOf(int index) const;  // SOFTKEY_NONE: there is no such key
    bool isMoreKey(int position) const;
    const Key* applicationKeyAt(int position) const;  // null: none of the application's keys shows there
    void fillPositions();
    void showNextKeys();
    int pressed(int kind);  // the SoftKeyType that a press on such a key means now

    std::u16string_view labelAt(int position) const;
    std::u16string meaningAt(int position) const;  // the label, or something that stands for the picture in its place
    bool isEmpty(int position) const;
    void drawSoftKey(int position);
    void recordPositionsWithoutLabel();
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
    int m_nFirstKey = 0;  // the index of the key at the first position
    int m_nEditType = 0;
    int m_nEditSet = EDIT_SET_NONE;
    int m_nPrevEditSet = EDIT_SET_NONE;
    bool m_bConfirmEnabled = false;
    bool m_bTextPresent = false;
    bool m_bCancelEnabled = true;
    bool m_bDeleteEnabled = false;
};
