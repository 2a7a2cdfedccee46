/*
 * Changes objects on a screen as table rows prescribe. Start picks the rows by the name of the
 * screen's object and gives each its own routine, so one that waits doesn't hold up the others.
 * The routine finds its target by path, trying again if the row allows it, and then calls Apply
 * over and over until the row's time is up. Repeating matters because the screen's own code may
 * set the same values again. The helpers parse the parameter text, and most malformed values leave
 * the target as it was.
 */
#include "framework/scenes/UIPatch.h"

#include <optional>

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/gameui/DataGameUI_UIPatch.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Split.h"
#include "engine/base/Utf.h"
#include "engine/draw/Sprite.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/scenes/SSController.h"

using namespace UtilFunction;
using StructResource::ePatchType;
using Row = StructResource::stDataGameUI_UIPatch;

namespace {

// Anything but "1" or "true" in whatever case counts as false, so a mistyped value switches off.
bool IsTrue(std::string_view param) {
    return param == "1" || Lower(param) == "true";
}

std::optional<glm::vec2> Vector2(const char* what, std::string_view param) {
    auto numbers = SplitNumbers(param, ',');
    if (numbers.size() == 2) return glm::vec2(numbers[0], numbers[1]);
    LogError(Format("[TryParseToVector2] Invalid param : {0}", param));
    LogError(Format("[{0}] Invalid param : {1}", what, param));
    return {};
}

/// Without a third number the old one stays.
std::optional<glm::vec3> Vector3(const char* what, std::string_view param, float z) {
    // The z passed in fills the gap: "10,20" with a z of 5 gives 10, 20, 5, while "10,20,7"
    // replaces it.
    auto numbers = SplitNumbers(param, ',');
    if (numbers.size() == 2 || numbers.size() == 3)
        return glm::vec3(numbers[0], numbers[1], numbers.size() == 3 ? numbers[2] : z);
    LogError(Format("[{0}] Invalid param : {1}", what, param));
    return {};
}

// Takes three or four whole numbers from 0 to 255 and scales them to 0 to 1; alpha is 1 when left
// out. "255,0,51" gives 1, 0, 0.2, 1. Anything else yields no colour, and nothing is logged here.
std::optional<Color> ParseColor(std::string_view param) {
    auto n = SplitNumbers(param, ',');
    if (n.size() < 3 || n.size() > 4) return {};
    for (float part : n)
        if (part < 0 || part > 255 || part != std::floor(part)) return {};
    return Color{n[0] / 255, n[1] / 255, n[2] / 255, n.size() == 4 ? n[3] / 255 : 1};
}

// Reads the anchors, lets the caller change one part and writes all of them back, so the other
// parts keep their values. The parameter is parsed first, so a bad one is logged even for a target
// without a rect.
template <class Change>
void ChangeAnchors(Object& target, const char* what, std::string_view param, Change change) {
    std::optional<glm::vec2> value = Vector2(what, param);
    if (!value || !target.HasRect()) return;
    Anchors anchors = target.GetAnchors();
    change(anchors, *value);
    target.SetAnchors(anchors);
}

template <class Change>
void ChangeStyle(Object& target, Change change) {
    Ref<Label> text = target.Get<Label>();
    if (!text) return;
    TextStyle style = text->Style();
    change(style);
    text->SetStyle(style);
}
// The member pointer chooses which of the sizes in the style is set; a parameter that doesn't
// parse changes nothing.
void ChangeSize(Object& target, std::string_view param, float TextStyle::* size) {
    if (std::optional<int> value = ParseInt(param))
        ChangeStyle(target, [&](TextStyle& style) { style.*size = static_cast<float>(*value); });
}

Routine ApplyPatchCo(Ref<SSController> screen, Ptr<const DataGameUI_UIPatch::groupData> patch) {
    const Row* row = &patch->excelData;
    if (row->findObjectDelay > 0) co_await Seconds(row->findObjectDelay / 1000);
    Ref<Object> target = screen->GetObject().FindPath(row->obejctPath);
    // With an interval of 0 or less there is one try only. Otherwise the search goes on without a
    // limit, as the object may be created long after the screen has opened.
    while (!target) {
        if (row->findObjectInterval <= 0) {
            LogWarning("targetObject is null.  obejctPath : " + row->obejctPath);
            co_return;
        }
        // The cast keeps the fraction: an interval of 500 waits 0.5 seconds.
        co_await Seconds(static_cast<float>(row->findObjectInterval) / 1000);
        target = screen->GetObject().FindPath(row->obejctPath);
    }
    // The clock starts once the target is found, so time spent searching doesn't count towards the
    // duration.
    double start = Clock::RealTime();
    auto isOver = [&] {
        // A duration of 0 means no end: the patch is applied again for as long as the target
        // exists. With 2000 it stops once more than two seconds have passed.
        return row->patchDuration != 0 && (Clock::RealTime() - start) * 1000 > row->patchDuration;
    };
    // The target is tested on every pass, because it may have gone during the wait.
    while (target && !isOver()) {
        // An unknown kind ends the routine, which also keeps the error from being logged on each
        // pass.
        if (!UIPatch::Apply(ePatchType(row->nPatchType), *target, row->param)) {
            LogError(Format("Invalid patch type. data.nPatchType : {0}", row->nPatchType));
            co_return;
        }
        if (row->patchInterval > 0)
            co_await Seconds(row->patchInterval / 1000);
        else
            co_await EndOfFrame();
    }
}

}  // namespace

void UIPatch::Start(SSController& screen) {
    if (!DataGameUI_UIPatch::Instance()) return;
    for (auto& row : DataGameUI_UIPatch::Instance()->GetResEnumerator(screen.GetObject().Name()))
        screen.StartRoutine(ApplyPatchCo(&screen, &row));
}

// The result says only that the kind is known. A bad parameter or a missing component still
// returns true, so the caller keeps repeating the row.
bool UIPatch::Apply(ePatchType nPatchType, Object& target, std::string_view param) {
    switch (nPatchType) {
        case ePatchType::SetActive:
            target.SetActive(IsTrue(param));
            return true;
        // Both kinds do the same: they set the offset of the anchors, not the object's position as
        // LocalPosition does.
        case ePatchType::Position:
        case ePatchType::UIPosition:
            ChangeAnchors(target, "ApplyPatch_UIPosition", param,
                          [](Anchors& a, glm::vec2 v) { a.offset = v; });
            return true;
        case ePatchType::Text:
            if (Ref<Label> text = target.Get<Label>()) text->SetText(param);
            return true;
        case ePatchType::TextLocal:
            if (Ref<Label> text = target.Get<Label>()) text->SetText(ResManagerMessage::GetMsg(param));
            return true;
        case ePatchType::LocalPosition:
            if (auto place = Vector3("ApplyPatch_LocalPosition", param, target.Position().z))
                target.SetPosition(*place);
            return true;
        case ePatchType::LocalScale:
            if (auto scale = Vector3("ApplyPatch_LocalScale", param, target.Scale().z))
                target.SetScale(*scale);
            return true;
        case ePatchType::FontSize:
            ChangeSize(target, param, &TextStyle::size);
            return true;
        case ePatchType::FontMinSize:
            ChangeSize(target, param, &TextStyle::minSize);
            return true;
        case ePatchType::FontMaxSize:
            ChangeSize(target, param, &TextStyle::maxSize);
            return true;
        case ePatchType::FontBestFit:
            ChangeStyle(target, [&](TextStyle& style) { style.bestFit = IsTrue(param); });
            return true;
        case ePatchType::UIPivot:
            ChangeAnchors(target, "ApplyPatch_UIPivot", param, [](Anchors& a, glm::vec2 v) { a.pivot = v; });
            return true;
        case ePatchType::UIAnchorMin:
            ChangeAnchors(target, "ApplyPatch_UIAnchorMin", param,
                          [](Anchors& a, glm::vec2 v) { a.min = v; });
            return true;
        case ePatchType::UIAnchorMax:
            ChangeAnchors(target, "ApplyPatch_UIAnchorMax", param,
                          [](Anchors& a, glm::vec2 v) { a.max = v; });
            return true;
        case ePatchType::ImageSource:
            // The sprite is looked up first, so when there is none the image keeps its old one.
            if (Ptr<Sprite> sprite = ResManager::GetResSprite(param))
                if (Ref<Image> image = target.Get<Image>()) image->SetSprite(sprite);
            return true;
        case ePatchType::ImageNativeSize:
            if (Ref<Image> image = target.Get<Image>()) image->SetNativeSize();
            return true;
        case ePatchType::GraphicColor:
            if (auto color = ParseColor(param))
                if (Ref<Graphic> graphic = target.Get<Graphic>()) graphic->SetColor(*color);
            return true;
    }
    return false;
}
