// The chain of guide quests. One is current at a time; it lights the arrow that leads to its feature until its
// condition holds, and pays diamonds when it is submitted.
#pragma once

#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"

namespace DiroDA {

class PlayerQuestDataViewService : public BusinessSoloDataViewProviderServiceBasal<int, int> {
public:
    PlayerQuestDataViewService();

    bool CanSubmitQuestMission = false;
    std::string QuestMissionDescribe;
    std::string RewardInfo;

    // Whether the arrow with this node tag is lit.
    bool UiQuestSignalIsOpen(std::string_view nodeTag) const;

private:
    void OnReqBuildDataViewModel() override;
};

// Fails unless there is a current quest and its condition holds.
class QuestMissionSubmitOpService : public BusinessOperationServiceBasal<int, int> {
    void OnImpBusinessOperation() override;
};

} // namespace DiroDA
