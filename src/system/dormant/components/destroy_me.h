// A component that only carries its two numbers; it destroys nothing.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class destroyMe : public Component {
public:
    float timer = 0;
    float deathtimer = 10;

    void Describe(FieldList& fields) override { fields("timer", timer)("deathtimer", deathtimer); }
};

} // namespace DiroDA
