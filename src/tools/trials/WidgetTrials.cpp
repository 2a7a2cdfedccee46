// Small trials of single widgets and helpers. The scene TestAlphaButton has them all.
#include "boot/patch/GameServerDataStatus.h"
#include "engine/base/Clock.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "engine/base/OrderedMap.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/InputField.h"
#include "engine/screen/input/Pointer.h"
#include "framework/Logging.h"
#include "framework/values/RecordHelpers.h"
#include "tools/trials/TrialPanel.h"
#include "ui/choices/StyledComboBox.h"
#include "ui/widgets/UITextSizeAuto.h"

using namespace UtilFunction;

/// Measures three ways to read a field by its name.
class TestAlphaButton : public Trial {
public:
    void OnStart() override;

protected:
    std::string strRegion = "gl";
    int readCount = 500000;
    bool isTest1 = true, isTest2 = true, isTest3 = true;

private:
    void Test_GameServerDataStatus();
    void Report(const std::string& text, float since);
};

COMPONENT(TestAlphaButton, Trial) FIELDS(strRegion, readCount, isTest1, isTest2, isTest3);

void TestAlphaButton::OnStart() {
    Trial::OnStart();
    m_Left->AddSwitch("By name", isTest1);
    m_Left->AddSwitch("A new accessor each time", isTest2);
    m_Left->AddSwitch("One accessor", isTest3);
    m_Left->AddButton("Measure", [this] { Test_GameServerDataStatus(); });
}

void TestAlphaButton::Report(const std::string& text, float since) {
    std::string line = Format("OnButtonTest() {0}, logTime={1:0.000}", text, LogTime() - since);
    Log(" ---> DebugLoadTime, name=" + LogComponentName(this) + ", " + line);
    m_Right->AddText(line);
}

void TestAlphaButton::Test_GameServerDataStatus() {
    GameServerDataStatus status;
    status.bundlesBaseWeb_gl = "test_gl_0";
    const std::string name = "bundlesBaseWeb_" + strRegion;
    auto accessorOf = [&] { return GetReflectionFieldMember<GameServerDataStatus, std::string>(name); };
    auto measure = [&](int variant, auto read) {
        float since = LogTime();
        std::string value;
        for (int i = 0; i < readCount; ++i) read(value);
        Report(Format("#{0}, strBundlesBaseWeb={1}", variant, value), since);
    };

    m_Right->Clear();
    float start = LogTime();
    if (isTest1) measure(1, [&](std::string& value) { GetMemberValue(status, name, value); });
    if (isTest2)
        measure(2, [&](std::string& value) {
            if (auto accessor = accessorOf()) value = accessor->GetField(status);
        });
    if (isTest3)
        measure(3, [&, accessor = accessorOf()](std::string& value) {
            if (accessor) value = accessor->GetField(status);
        });
    Report(Format("#4, readCount={0}", readCount), start);
}

/// An index of templates by their names in lower case; the first of a name counts.
class TestPrefabScript : public Component {
public:
    void OnStart() override { Init_Dictionary(true); }

    void Init_Dictionary(bool isLoadDebug) {
        DicPathPrefab.Clear();
        for (int place = 0; std::string name : ListPathPrefab) {
            std::string path = strPathPrefab + name;
            std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
            if (!name.empty())
                DicPathPrefab.Add(name, path);
            else if (isLoadDebug)
                LogWarning(Format("*** Warning TestPrefabScript: entry {0} is empty", place));
            ++place;
        }
    }

    std::string strPathPrefab = "Assets/WorkFolder/Editor/Test_Prefab/";
    std::vector<std::string> ListPathPrefab;
    OrderedMap<std::string, std::string> DicPathPrefab;
};

COMPONENT(TestPrefabScript, Component) FIELDS(strPathPrefab, ListPathPrefab);

class Test_UITextSizeAuto : public Component {
public:
    void OnStart() override { inputField->SetText(testUITextSize->GetText()); }

protected:
    void OnInputButton() { testUITextSize->SetTextSize(inputField->GetText()); }

    Ref<UITextSizeAuto> testUITextSize;
    Ref<InputField> inputField;
};

COMPONENT(Test_UITextSizeAuto, Component)
FIELDS(testUITextSize, inputField) HANDLERS(OnInputButton) NEEDS(testUITextSize, inputField);

class TestStyledComboBox : public Component {
public:
    void OnStart() override { comboBox->AddItems(List{"Test1", "Test2"}); }

protected:
    Ref<StyledComboBox> comboBox;
};

COMPONENT(TestStyledComboBox, Component) FIELDS(comboBox) NEEDS(comboBox);

class TestButtonController : public Component, public HoverHandler {
public:
    void OnEnter(const Pointer&) override { SwitchHover(true); }
    void OnLeave(const Pointer&) override { SwitchHover(false); }

protected:
    void SwitchHover(bool flag) { GetObject().Get<Image>()->SetColor(flag ? hoverColor : idleColor); }

    Color idleColor, hoverColor;
};

COMPONENT(TestButtonController, Component) FIELDS(idleColor, hoverColor);

/// On a label: how long frames take, in real time.
class FPSDisplay : public Component {
public:
    void OnUpdate() override {
        deltaTime += (FrameTime() - deltaTime) * 0.1f;
        if (deltaTime > 0)
            GetObject().Get<Label>()->SetText(
                Format("{0:0.0} ms ({1:0} fps)", deltaTime * 1000, 1 / deltaTime));
    }

private:
    virtual float FrameTime() const { return Clock::RealDelta(); }

    float deltaTime = 0;
};

/// The same in game time.
class FPSCounter : public FPSDisplay {
    float FrameTime() const override { return Clock::Delta(); }
};

COMPONENT(FPSDisplay, Component);
COMPONENT(FPSCounter, FPSDisplay);
