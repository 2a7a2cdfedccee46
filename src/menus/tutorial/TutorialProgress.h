#pragma once
#include <set>
#include <vector>

#include "data/quest/DataQuest_Tutorial.h"

struct TutorialCompleteDatas;

/// Which steps the player has behind him. The server's list counts; between two logins, also what was done
/// here.
class TutorialProgress {
public:
    using Step = DataQuest_Tutorial::groupData;

    bool IsComplete(int index) const {
        return listTutorialSuccess.contains(index) || listTutorialResult.contains(index);
    }
    /// Whether it may begin. One that another step has saved along with itself has been overtaken.
    bool IsDue(const Step& step) const;

    void TakeLogin(const TutorialCompleteDatas& known);
    void TakeConfirmation(const TutorialCompleteDatas& confirmed);
    /// Answers what the server is to be told.
    std::vector<int> Complete(const Step& step, bool isErrorSkip);

private:
    std::set<int> listTutorialSuccess;   // as of the login
    std::set<int> listTutorialResult;    // done here since
    std::set<int> listTutorialSaveData;  // handed to the server since
};
