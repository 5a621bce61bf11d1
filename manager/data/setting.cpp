#include "manager/data/setting.h"

#include "manager/data/dataMgr.h"

namespace {

CDataMgr& store() {
    return *CDataMgr::getInstance();
}

template <typename Value, typename Destination>
Value read(DATA_TAG tag, bool (CDataMgr::*getValue)(DATA_TAG, Destination, bool)) {
    Value value{};
    (store().*getValue)(tag, value, false);
    return value;
}

template <typename Number>
bool write(DATA_TAG tag, bool (CDataMgr::*setValue)(DATA_TAG, Number, SetOrigin), int64_t value, SetOrigin origin) {
    const auto number = static_cast<Number>(value);
    return number == value && (store().*setValue)(tag, number, origin);
}

}  // namespace

template <DataValueType type>
SettingType<type> SettingOf<type>::get() const {
    using Value = SettingType<type>;
    if constexpr (type == SHORT_DATA)
        return read<Value>(m_tag, &CDataMgr::getValue_short);
    else if constexpr (type == USHORT_DATA)
        return read<Value>(m_tag, &CDataMgr::getValue_ushort);
    else if constexpr (type == INT_DATA)
        return read<Value>(m_tag, &CDataMgr::getValue_int);
    else if constexpr (type == UINT_DATA)
        return read<Value>(m_tag, &CDataMgr::getValue_uint);
    else if constexpr (type == LONG_DATA)
        return read<Value>(m_tag, &CDataMgr::getValue_long);
    else if constexpr (type == ULONG_DATA || type == IPV4ADDR_DATA)
        return read<Value>(m_tag, &CDataMgr::getValue_ulong);
    else if constexpr (type == CHAR_DATA)
        return read<Value>(m_tag, &CDataMgr::getValue_char);
    else if constexpr (type == UCHAR_DATA)
        return read<Value>(m_tag, &CDataMgr::getValue_uchar);
    else if constexpr (type == UNICODE_STR_DATA)
        return read<Value>(m_tag, &CDataMgr::getValue_ustr);
    else if constexpr (type == INT_ARRAY_DATA)
        return read<Value>(m_tag, &CDataMgr::getValue_intArray);
    else if constexpr (type == ASCII_STR_DATA)
        return store().getValue_str(m_tag);
    else if constexpr (type == SERVER_LIST_DATA)
        return *store().getValue_serverList(m_tag);
    else {
        IPv6Bytes address{};
        store().getValue_bytes(m_tag, address);
        return address;
    }
}

template <DataValueType type>
bool SettingOf<type>::set(SettingInput<type> value, SetOrigin origin) const requires(type != SERVER_LIST_DATA) {
    if constexpr (type == SHORT_DATA)
        return write(m_tag, &CDataMgr::setValue_short, value, origin);
    else if constexpr (type == USHORT_DATA)
        return write(m_tag, &CDataMgr::setValue_ushort, value, origin);
    else if constexpr (type == INT_DATA)
        return write(m_tag, &CDataMgr::setValue_int, value, origin);
    else if constexpr (type == UINT_DATA)
        return write(m_tag, &CDataMgr::setValue_uint, value, origin);
    else if constexpr (type == LONG_DATA)
        return write(m_tag, &CDataMgr::setValue_long, value, origin);
    else if constexpr (type == ULONG_DATA || type == IPV4ADDR_DATA)
        return write(m_tag, &CDataMgr::setValue_ulong, value, origin);
    else if constexpr (type == CHAR_DATA)
        return write(m_tag, &CDataMgr::setValue_char, value, origin);
    else if constexpr (type == UCHAR_DATA)
        return write(m_tag, &CDataMgr::setValue_uchar, value, origin);
    else if constexpr (type == ASCII_STR_DATA)
        return store().setValue_str(m_tag, value, origin);
    else if constexpr (type == UNICODE_STR_DATA)
        return store().setValue_ustr(m_tag, value, origin);
    else if constexpr (type == INT_ARRAY_DATA)
        return store().setValue_intArray(m_tag, value, origin);
    else
        return store().setValue_bytes(m_tag, value.data(), origin);
}

template class SettingOf<SHORT_DATA>;
template class SettingOf<USHORT_DATA>;
template class SettingOf<INT_DATA>;
template class SettingOf<UINT_DATA>;
template class SettingOf<LONG_DATA>;
template class SettingOf<ULONG_DATA>;
template class SettingOf<CHAR_DATA>;
template class SettingOf<UCHAR_DATA>;
template class SettingOf<IPV4ADDR_DATA>;
template class SettingOf<ASCII_STR_DATA>;
template class SettingOf<UNICODE_STR_DATA>;
template class SettingOf<INT_ARRAY_DATA>;
template class SettingOf<SERVER_LIST_DATA>;
template class SettingOf<IPV6ADDR_DATA>;

std::string settingAsText(DATA_TAG tag) {
    return store().getValue_str(tag);
}

bool setSettingFromText(DATA_TAG tag, std::string_view text, SetOrigin origin) {
    return store().setValue_str(tag, text, origin);
}
