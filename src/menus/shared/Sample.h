#pragma once
#include <functional>
#include <string>
#include <vector>

/// Brings up what no tap leads to, or what needs more than a tour can write down: a popup with its records, a
/// rare state. It stands in the `Samples.cpp` of its feature, and a tour says `sample MailFromFriend`.
///
///     SAMPLE(MailFromFriend) {
///         SSSceneManager::PopUp("ZiVuriPopup_MailWrite", UserData::lMailDatas->Datas.front());
///     }
#define SAMPLE(name)                                           \
    static void Sample_##name();                               \
    static const Sample s_sample_##name(#name, Sample_##name); \
    static void Sample_##name()

class Sample {
public:
    Sample(std::string name, std::function<void()> show);

    /// Throws when there is none of that name, or more than one.
    static void Show(const std::string& name);
};
