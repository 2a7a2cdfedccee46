#pragma once
#include "state/Datas.h"

/// Base of the labyrinth's collections. Where a reply has nothing to say it sends a record of zeros, which is
/// not kept.
template <class T, int T::* Id>
struct LabyrinthDatas : Record {
    OrderedMap<int, Ptr<T>> Datas;

    Ptr<T> GetData(int key) const { return DataAt(Datas, key); }  // empty when there is none
    void SetData(const Ptr<T>& sData) {
        if (int key = (*sData).*Id) Datas.Set(key, sData);
    }
    void SetDatas(const LabyrinthDatas& dDatas) {
        for (auto& [key, data] : dDatas.Datas) SetData(data);
    }
};
