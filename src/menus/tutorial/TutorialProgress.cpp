/*
 * Keeps the player's tutorial progress in three sets and derives from them which step may begin
 * and what to report. A login replaces all three, while confirmations and finished steps add to
 * them. An index in listTutorialSaveData keeps its step from beginning, but does not make it
 * complete for a step that names it in beforeCheck.
 */
#include "menus/tutorial/TutorialProgress.h"

#include "data/RowOf.h"
#include "engine/base/Numbers.h"
#include "state/quest/TutorialCompleteData.h"

static void AddWithSaveLists(std::set<int>& list, const TutorialCompleteDatas& told) {
    for (auto& done : told.Datas)
        if (list.insert(done->nTutorialIndex).second)
            if (auto step = FindRowOf<DataQuest_Tutorial>(done->nTutorialIndex))
                list.insert(step->listSaveData.begin(), step->listSaveData.end());
}

bool TutorialProgress::IsDue(const Step& step) const {
    constexpr int FIRST_INDEX = 10000;
    int index = step.excelData.tm_index, before = step.excelData.beforeCheck;
    return index >= FIRST_INDEX && !IsComplete(index) && !listTutorialSaveData.contains(index) &&
           (before < 1 || IsComplete(before));
}

void TutorialProgress::TakeLogin(const TutorialCompleteDatas& known) {
    *this = {};
    AddWithSaveLists(listTutorialSuccess, known);
}

void TutorialProgress::TakeConfirmation(const TutorialCompleteDatas& confirmed) {
    AddWithSaveLists(listTutorialSaveData, confirmed);
}

std::vector<int> TutorialProgress::Complete(const Step& step, bool isErrorSkip) {
    listTutorialResult.insert(step.excelData.tm_index);
    // Text that is no number gives an empty optional, which compares as not greater than 0, so
    // nothing is added.
    if (auto companion = ParseInt(step.excelData.local_addsave); companion > 0)
        listTutorialResult.insert(static_cast<int>(*companion));
    std::vector<int> news;
    for (int index : step.listSaveData)
        if (!listTutorialSuccess.contains(index) && listTutorialSaveData.insert(index).second)
            news.push_back(index);
    // The loop has entered the indices as saved even if the step is not to be sent. Without
    // sendServer, an error skip reports the whole save list, provided something in it was new;
    // otherwise the answer is empty.
    if (step.excelData.sendServer || news.empty()) return news;
    return isErrorSkip ? step.listSaveData : std::vector<int>();
}
