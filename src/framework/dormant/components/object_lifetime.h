// Components that switch their object off after a while, or keep it through scene loads.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class AutoDeActiveDelayTime : public Component {
public:
    void DeacitveSelf() { Owner().SetActive(false); }
    void Describe(FieldList& fields) override;

    float DelayTime = 2;

private:
    void OnStart() override;
};

// Makes its object survive scene loads.
class MessengerHelper : public Component {
    void OnCreate() override { Owner().MarkSurvivesSceneLoads(); }
};

} // namespace DiroDA
