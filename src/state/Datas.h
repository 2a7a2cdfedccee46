#pragma once
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/Record.h"

/// The record under that key, or empty.
template <class K, class T>
Ptr<T> DataAt(const OrderedMap<K, Ptr<T>>& datas, const typename OrderedMap<K, Ptr<T>>::KeyView& key) {
    auto* found = datas.Find(key);
    return found ? *found : nullptr;
}

/// The first record whose field has that value, or empty: `FirstWith(Datas, &MailData::MailSN, serial)`.
template <class T>
Ptr<T> FirstWith(const std::vector<Ptr<T>>& datas, int T::* field, int value) {
    for (auto& data : datas)
        if ((*data).*field == value) return data;
    return {};
}
template <class K, class T>
Ptr<T> FirstWith(const OrderedMap<K, Ptr<T>>& datas, int T::* field, int value) {
    for (auto& [key, data] : datas)
        if ((*data).*field == value) return data;
    return {};
}

template <class T>
Ptr<T> LastWith(const std::vector<Ptr<T>>& datas, int T::* field, int value) {
    for (auto data = datas.rbegin(); data != datas.rend(); ++data)
        if ((**data).*field == value) return *data;
    return {};
}

/// Puts a record in the place of the first with the same value in that field, or else behind the last.
template <class T>
void SetInList(std::vector<Ptr<T>>& datas, int T::* field, const Ptr<T>& data) {
    for (auto& old : datas)
        if ((*old).*field == (*data).*field) return void(old = data);
    datas.push_back(data);
}

/// Base of the collections that hold records under one of their fields. What comes over the wire stands under
/// the key that the wire names.
template <class T, int T::* Id>
struct KeyedDatas : Record {
    OrderedMap<int, Ptr<T>> Datas;

    Ptr<T> GetData(int key) const { return DataAt(Datas, key); }  // empty when there is none
    void SetData(const Ptr<T>& sData) { Datas.Set((*sData).*Id, sData); }
    void SetDatas(const KeyedDatas& dDatas) {
        for (auto& [key, data] : dDatas.Datas) SetData(data);
    }

protected:
    // For collections whose `GetData` is never empty.
    Ptr<T> GetOrAdd(int key) {
        auto& data = Datas[key];
        if (data) return data;
        data = New<T>();
        (*data).*Id = key;
        return data;
    }
    int NumberAt(int key, int T::* field) const {
        auto data = DataAt(Datas, key);
        return data ? (*data).*field : 0;
    }
};
