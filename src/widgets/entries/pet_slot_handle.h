// One pet of the battle debug editor: inputs for its id, star and level. Text that is no 32-bit integer reads as 0.
#pragma once

#include "player/assistants/player_pet_data_op_assistant.h"
#include "ui/nodes/route.h"

namespace DiroDA {

class Pet_SlotCtl_Handle : public UiControlHandle<Pet_SlotCtl_Handle, UiWidgetProxy> {
public:
    using PetTuple = PlayerPetDataOpAssistant::PetTuple;

    static constexpr const char* UiOcxCtlFetchToken = "Pet_SL0";

    // For any number input. A missing one is skipped, and reads as 0.
    static void WriteNumber(Ref<engine::RichInput> input, int number) {
        if (input)
            input->SetText(std::to_string(number));
    }
    static int ReadNumber(Ref<engine::RichInput> input) { return input ? TryParseToInt32(input->Text()) : 0; }

    void SetPetSlotData(int petInstId, int star, int level) {
        WriteNumber(WidgetCtl_Pet_IdInput_RichInput(), petInstId);
        WriteNumber(WidgetCtl_Pet_StarInput_RichInput(), star);
        WriteNumber(WidgetCtl_Pet_LevelInput_RichInput(), level);
    }

    void SetPetSlotData(const PetTuple& slotData) {
        const auto [instanceId, templateId, star, level] = slotData;
        SetPetSlotData(instanceId, star, level);
    }

    // Id, star, level.
    std::tuple<int, int, int> GetPetSlotData() {
        return {ReadNumber(WidgetCtl_Pet_IdInput_RichInput()), ReadNumber(WidgetCtl_Pet_StarInput_RichInput()),
                ReadNumber(WidgetCtl_Pet_LevelInput_RichInput())};
    }

    // The id stands for the template id too.
    PetTuple GetPetSlotDataEx() {
        const auto [id, star, level] = GetPetSlotData();
        return {id, id, star, level};
    }

private:
    UI_NODE(WidgetCtl_Pet_IdInput, RichInput);
    UI_NODE(WidgetCtl_Pet_LevelInput, RichInput);
    UI_NODE(WidgetCtl_Pet_StarInput, RichInput);
};

} // namespace DiroDA
