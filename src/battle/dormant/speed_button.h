// A button for the battle's speed. It switches only its own display.
#pragma once

#include "engine/ui/controls/selectable.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

ENGINE_ENUM(BattleSpeed, int32_t, Muti_1, Muti_2);

class SandTableUIBattleSpeedButton : public Component {
public:
    Ref<engine::Button> ButtonObject;
    Ref<SceneObject> Muti_1Object;
    Ref<SceneObject> Muti_2Object;
    // This default touches neither object; the display follows the speed from the first
    // SetBattleSpeed on.
    BattleSpeed CurrentSpeed = BattleSpeed::Muti_1;

    void Init();
    void Clear() { RemoveAllListener(); }
    // The returned id is what RemoveListener takes to remove this one listener.
    engine::ListenerId AddListener(std::function<void()> onclick);
    void RemoveListener(engine::ListenerId listener) { ButtonObject->onClick.Remove(listener); }
    // Empties the button's whole onClick, including listeners that others have added to it
    // directly.
    void RemoveAllListener() { ButtonObject->onClick.Clear(); }
    void SetBattleSpeed(BattleSpeed speed);
    void OnClick();

    void Describe(FieldList& fields) override;
};

} // namespace DiroDA
