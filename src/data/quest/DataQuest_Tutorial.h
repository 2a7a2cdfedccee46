#pragma once
#include <optional>
#include "data/Table.h"

namespace StructResource {

struct stDataQuest_Tutorial : stResDataClone {
    int tm_index = 0;
    std::string tm_save;            // see listSaveData; empty after loading
    bool sendServer = false;        // the server is told that it is done
    int beforeCheck = 0;            // the lesson that must be done before
    std::string beforeMethod;       // see listBeforeMethod; empty after loading
    std::string sceneName, target;  // the screen, and the path of the object below it
    std::string arrowDirection, outlineColor, iconSprite;
    std::string text_Description, text_Image, text_NameID;  // a text that begins with a digit is a key
    int text_Arrow = 0;
    std::string text_Direction, exceptionsList;
    int story_Index = 0;
    std::string popup_Story;
    std::string scene_Shortcut;  // see shortcutData; empty after loading
    int reward_Item = 0;
    std::string backColor;
    int target_Active = 0;      // what may be inactive; 1: the last piece of the path, 2: any
    std::string local_addsave;  // one more lesson that is done with it, on this device
};

}  // namespace StructResource

/// The lessons of the menus: where one starts, what it points at, and what it says.
class DataQuest_Tutorial
    : public ItemData__BaseRes<StructResource::stDataQuest_Tutorial, DataQuest_Tutorial, int> {
public:
    /// Something to check or to open, with its argument.
    struct stMethodData {
        std::string method;
        int nValue = 0;
        std::string sValue;
    };
    struct groupData : TableRowOf<Row> {
        std::vector<stMethodData> listBeforeMethod;  // what must hold before it starts
        std::optional<stMethodData> shortcutData;    // the screen that opens afterwards
        std::vector<int> listSaveData;               // the lessons that are done with it

        void Init_Editor_LoadRow() override;
    };
};
