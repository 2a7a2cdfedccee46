/*
 * Finds sprites, templates, figures, animators, stage maps and fonts by name, each in the store
 * that holds them. These lookups are static and use no instance. The one component builds the
 * objects of the tables, then sets up events, language and sound, and its presence is what
 * LoadProgress reports.
 */
#include "data/ResManager.h"

#include "data/ResManagerDataText.h"
#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "engine/base/Format.h"
#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "engine/draw/Sprites.h"
#include "engine/draw/text/Fonts.h"
#include "engine/motion/AnimatorController.h"
#include "engine/motion/Figure.h"
#include "engine/motion/Figures.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "engine/sound/Sounds.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"
#include "framework/settings/PlayerPrefManager.h"

namespace {

Ref<ResManager> s_manager;
Static<std::map<std::string, Ref<Object>>> s_figures;  // one object for each figure that was asked for

void Missing(std::string_view operation, std::string_view name) {
    UtilFunction::LogWarning(Format("*** Error ResManager::{0}() #9, name={1}", operation, name));
}

}  // namespace

COMPONENT(ResManager, Component);

const Ref<ResManager>& ResManager::Instance() {
    return s_manager;
}

void ResManager::OnCreate() {
    // A second instance destroys its own object and leaves the first, with its tables, in place.
    if (s_manager) return GetObject().Destroy();
    s_manager = this;
    GetObject().SetName("ResManager");  // by which a restart finds it
    GetObject().SetParent({});
    Scenes::Keep(GetObject());
    Ref<Object> tables = Object::Make("Tables", &GetObject());
    // The name of a table class is also the name of its object and the key of its component class.
    // No file is read here, as each table does that when first asked.
    for (auto* table : TableClass::All())
        if (!table->name.starts_with("ItemData_"))  // battles bring those
            Object::Make(table->name, tables)->Add(*ComponentClass::Find(table->name));
    UtilEventManager::SetEventSystem();
    // Comes after the tables, because the labels translated in this call look their texts up in
    // them.
    ResManagerMessage::Init_LoadLanguage();
    // A stored value above 0 gives full volume: here it is a switch, not a level.
    Sounds::SetVolume(SoundGroup::ALL, PlayerPrefManager::Setting_Sound.Get() > 0 ? 1 : 0);
}

float ResManager::LoadProgress() {
    return s_manager ? 1 : 0;
}

Ptr<Sprite> ResManager::GetResSprite(std::string_view name) {
    if (name.empty()) return {};
    Ptr<Sprite> sprite = Sprites::Find(name);
    if (!sprite) Missing("GetResSprite", name);
    return sprite;
}

Ref<Object> ResManager::GetResPrefab(std::string_view name) {
    if (name.empty()) return {};
    // A template wins over a figure of the same name.
    if (SceneTexts::Has("templates/" + std::string(name))) return Templates::Original(name);
    if (Figures::Has(name)) {
        // A reference into the map, so that the assignment below fills the entry and the next
        // request for this figure, in upper or lower case, gets the same object.
        Ref<Object>& object = (*s_figures)[Lower(name)];
        if (!object) {
            object = Object::MakeApart(name);
            object->Add<Figure>()->SetName(name);
        }
        return object;
    }
    Missing("GetResPrefab", name);
    return {};
}

Ptr<AnimatorController> ResManager::GetResAnimator(std::string_view name) {
    return name.empty() ? nullptr : AnimatorController::Find(name);
}

std::string_view ResManager::GetResStageText(std::string_view name) {
    return ResManagerDataText::GetDataResStage(name);
}

std::string ResManager::GetResFont(std::string_view name) {
    std::string family(name);
    if (name.empty() || Fonts::Has(family)) return family;
    UtilFunction::LogWarning("*** Error ResManagerObjectPath::GetResFont() #2 -> [" + family + "]");
    return {};
}
