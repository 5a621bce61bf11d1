// The functions of CDataMgr for bits and groups of settings.
#include <algorithm>

#include "manager/data/dataMgr.h"
#include "manager/data/volumeDelegates.h"

namespace {

uint8_t flags(CDataMgr& store, DATA_TAG tag) {
    uint8_t value = 0;
    store.getValue_uchar(tag, value);
    return value;
}

bool isInArray(CDataMgr& store, DATA_TAG tag, int number) {
    SettingArray entries{};
    store.getValue_intArray(tag, entries);
    return number != 0 && std::ranges::count(entries, number) > 0;
}

}  // namespace

bool CDataMgr::genericOptionBit1Clear() {
    return !(flags(*this, eDATA_GENERICOPTIONS) & 0x02);
}

bool CDataMgr::genericOptionBit2Clear() {
    return !(flags(*this, eDATA_GENERICOPTIONS) & 0x04);
}

bool CDataMgr::genericOptionBit5Set() {
    return flags(*this, eDATA_GENERICOPTIONS) & 0x20;
}

bool CDataMgr::genericOptionBit6Clear() {
    return !(flags(*this, eDATA_GENERICOPTIONS) & 0x40);
}

bool CDataMgr::genericOptionBit7Clear() {
    return !(flags(*this, eDATA_GENERICOPTIONS) & 0x80);
}

int CDataMgr::genericOptionMode() {
    uint8_t bits = flags(*this, eDATA_GENERICOPTIONS) & 0x0B;
    if (bits == 0)
        return 2;
    if (bits == 0x08)
        return 3;
    return (bits & 0x03) == 0x01;
}

bool CDataMgr::updateGenericOptions(uint8_t bits, uint8_t mask) {
    constexpr uint8_t HANDSET_VOLUME = 0x60, SPEAKER_VOLUME = 0x20;
    if (getValue_ushort(eDATA_ENABLEPROGRAMMING) != 1)
        return false;
    uint8_t old = flags(*this, eDATA_GENERICOPTIONS);
    uint8_t changed = (bits & mask) | (old & ~mask);
    if (changed != old) {
        setValue_uchar(eDATA_GENERICOPTIONS, changed, SET_BY_APP);
        if (changed & HANDSET_VOLUME)
            audioApplyDefaultHandsetVolume();
        if (changed & SPEAKER_VOLUME)
            audioApplyDefaultSpeakerVolume();
    }
    setValue_ushort(eDATA_ENABLEPROGRAMMING, 0, SET_BY_APP);
    return true;
}

bool CDataMgr::programFlagBit0() {
    return flags(*this, eDATA_PROGRAMFLAGS) & 0x01;
}

bool CDataMgr::programFlagBit1() {
    return flags(*this, eDATA_PROGRAMFLAGS) & 0x02;
}

bool CDataMgr::programFlagBit3() {
    return flags(*this, eDATA_PROGRAMFLAGS) & 0x08;
}

bool CDataMgr::opStatBit1() {
    uint16_t status = getValue_ushort(eDATA_OPSTAT);
    return status < 8 && (status & 0x02);
}

bool CDataMgr::isInVlanList(int vlan) {
    return isInArray(*this, eDATA_VLANLIST, vlan);
}

bool CDataMgr::isInNvVlanList(int vlan) {
    return isInArray(*this, eDATA_NVVLANLIST, vlan);
}

int CDataMgr::personalRingNibble() {
    return std::get<uint32_t>(storedValue(eDATA_PERSONALRING)) & 0x0F;
}

bool CDataMgr::getL2Values(std::array<uint16_t, L2_VALUES>& values, bool current) {
    const DATA_TAG tags[L2_VALUES] = {
        current ? eDATA_L2QVLAN : eDATA_NVL2QVLAN,
        current ? eDATA_L2Q : eDATA_NVL2Q,
        eDATA_L2QAUD,
        eDATA_L2QSIG,
        eDATA_DSCPAUD,
        eDATA_DSCPSIG,
        eDATA_NVLOWRTPPORT,
        eDATA_NVHIGHRTPPORT,
        eDATA_NVLOWSIGPORT,
        eDATA_NVHIGHSIGPORT,
        eDATA_VLANSEPMODE,
        eDATA_PHY2VLAN,
        eDATA_L2QUEUEMODE,
        eDATA_PHY2TAGS,
    };
    bool read = false;
    for (int i = 0; i < L2_VALUES; ++i)
        read = getValue_ushort(tags[i], values[i]);
    return read;
}

bool CDataMgr::setGratArp(uint16_t value) {
    return storeValue(eDATA_GRATARP, uint32_t{value});
}

bool isRestrictedModel() {
    CDataMgr& store = *CDataMgr::getInstance();
    bool smallDisplay = store.getValue_str(eDATA_MODEL4) == "5310";
    return !store.getValue_str(smallDisplay ? eDATA_WMLSMALL : eDATA_WMLHOME).empty();
}
