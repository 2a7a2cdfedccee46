#pragma once
#include "engine/objects/Object.h"

/// A motion that fills the screen, with a word about loading and dots that run. It stays when scenes change.
class UIOpeningManager : public Component {
public:
    static Ref<UIOpeningManager> Instance();  // made at first use
    static void Clear();                      // the next one to ask gets another

    void StartAni();
    void EndAni();
    void ShowLoading(bool show);
    bool IsFinished() const { return _IsFinished; }

    void OnUpdate() override;

protected:
    Ref<Object> _aniPrefab, _loadingText;
    std::string _aniName = "IntroScreen";
    std::vector<Ref<Object>> _dotList;

private:
    Ref<Object> _aniObj;  // empty unless it is started
    bool _IsFinished = false;
    float _elapsed = 0;
};
