// The bridge itself: keys, and the way of an answer. LPOperations.cpp has the operations.
#include "framework/sdk/LPPlugController.h"

#include <random>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"

COMPONENT(LPPlugController, Component) HANDLERS(OnEvent, OnEvent2);

namespace {

/// The last field is all the rest, with its bars. Throws when there are fewer.
std::vector<std::string> AnswerFields(const std::string& msg, size_t count) {
    std::vector<std::string> fields;
    size_t from = 0;
    // Cuts at the first count - 1 bars: with a count of 3, "k|onRequest|a|b" gives "k",
    // "onRequest" and "a|b".
    while (fields.size() + 1 < count) {
        size_t bar = msg.find('|', from);
        if (bar == msg.npos) throw std::invalid_argument("a field is missing");
        fields.push_back(msg.substr(from, bar - from));
        from = bar + 1;
    }
    fields.push_back(msg.substr(from));
    return fields;
}

void LogParseError(const std::string& msg, const std::exception& error) {
    Log::Error("LPListener parse error. source:" + msg + ",e:" + error.what());
}

// Only the x places are drawn; the fixed 4 and 8 give the form of a random GUID. A key never
// contains a bar, which would break the fields of an answer.
std::string NewGuid() {
    std::random_device chance;
    std::string guid = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
    for (char& digit : guid)
        if (digit == 'x') digit = "0123456789abcdef"[chance() % 16];
    return guid;
}

}  // namespace

// The instance is stored before "initialize" is called, and the first caller gets the bridge only
// after that.
Ref<LPPlugController> LPPlugController::Instance() {
    static Static<Ref<LPPlugController>> s_instance;
    if (*s_instance) return *s_instance;
    Ref<Object> object = Object::Make(Constants::LUMORAPLUS_OBJECT);
    Scenes::Keep(*object);
    *s_instance = object->Add<LPPlugController>();
    (*s_instance)->lpFacade->Call("initialize", {});
    return *s_instance;
}

LPValue LPPlugController::Call(Text line, Text method, const LPFacade::Arguments& arguments) {
    LPUtils::Log("LP::" + line);
    return lpFacade->Call(method, arguments);
}

void LPPlugController::OnUpdate() {
    // The list is taken out before the loop, as a listener may call the SDK again and add answers.
    // Those wait for the next update instead of changing the vector under the loop.
    for (const std::string& answer : std::exchange(lpFacade->answers, {}))
        Guard("OnEvent", [&] { OnEvent(answer); });
}

// Without a listener the key is empty and nothing is stored, so its answer ends in the warning of
// OnEvent. One listener out of the two is enough to be stored.
std::string LPPlugController::registerCallback(Handler handler) {
    return handler ? handlerMap.emplace(NewGuid(), handler).first->first : "";
}

// The handler is a copy, so a listener may replace the slot it came from, such as OnLogin, while
// it runs. Any "Fail" within the method name selects the failure side.
void LPPlugController::invokeCallback(Text method, Text param, LPEventHandler handler) {
    auto& listener = method.find("Fail") != method.npos ? handler.Fail : handler.Success;
    if (listener) listener(param);
}

void LPPlugController::OnEvent(Text msg) {
    std::vector<std::string> fields;
    try {
        fields = AnswerFields(msg, 3);
    } catch (const std::invalid_argument& error) {
        return LogParseError(msg, error);
    }
    Text key = fields[0], method = fields[1], param = fields[2];
    if (auto waiting = handlerMap.find(key); waiting != handlerMap.end()) {
        invokeCallback(method, param, waiting->second);
        // A key serves one answer; a second one under it would find no entry and end in the
        // warning below.
        handlerMap.erase(key);
        return;
    }
    Log::Warning("Unregistered callback handler: " + method);
    // Stored keys are GUIDs, so "main" is never found in the map and always gets this far.
    if (key == "main") OnMainEvent(method, param);
}

void LPPlugController::OnMainEvent(Text method, Text param) {
    // Pointers to the slots, so the handler set last is the one called. The names are std::string
    // to allow name + "Fail" below.
    const std::pair<std::string, LPEventHandler*> slots[] = {
        {"onLogin", &OnLogin},
        {"onLogout", &OnLogout},
        {"onRequest", &OnRequest},
        {"onCheckPublisherPolicy", &OnCheckPublisherPolicy},
        {"onConflict", &OnConflict}};
    // These have no failure form and must match exactly.
    const std::pair<const char*, Event<const std::string&>*> events[] = {
        {"onViewClose", &OnViewClose},
        {"onViewError", &OnViewError},
        {"onReceiveNotification", &OnReceiveNotification},
        {"onForceClose", &OnForceClose},
        {"onInspection", &OnInspection}};
    for (auto& [name, handler] : slots)
        if (method == name || method == name + "Fail") return invokeCallback(method, param, *handler);
    for (auto& [name, event] : events)
        if (method == name) return event->Raise(param);
    LPUtils::Log("Callback handler method : " + method);
}

void LPPlugController::OnEvent2(Text msg) {
    LPUtils::Log("OnEvent2 Msg : " + msg);
    try {
        auto fields = AnswerFields(msg, 5);
        Text key = fields[0], method = fields[1];
        int index = ParseInt(fields[2]).value_or(0), count = ParseInt(fields[3]).value_or(0);
        // A number that cannot be read became 0 above and is refused here too, since pieces count
        // from 1.
        if (index < 1 || index > count) throw std::invalid_argument("there is no such piece");
        auto& pieces = splitMsgsMap[key + method];
        // The first copy of a piece stays. The map sorts by place, so pieces may come in any
        // order: "cd" as 2 of 2 and then "ab" as 1 of 2 give "abcd".
        if (!pieces.emplace(index - 1, fields[4]).second)
            throw std::invalid_argument("this piece came before");
        if (std::ssize(pieces) != count) return;
        std::string whole = key + "|" + method + "|";
        for (auto& [place, chunk] : pieces) whole += chunk;
        // Cleared before the answer is passed on, so that a listener finds no old pieces under
        // this key and method. The reference pieces is invalid from here on.
        splitMsgsMap.erase(key + method);
        OnEvent(whole);
    } catch (const std::exception& error) {
        LogParseError(msg, error);
    }
}
