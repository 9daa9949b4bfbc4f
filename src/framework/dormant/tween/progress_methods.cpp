/*
 * Moves a length linearly to a target and fills a level bar from a table of thresholds.
 * LengthAfter predicts a step without changing anything and Advance commits it, so a caller that
 * wants the delta must ask before advancing. ViTimerMethod wraps the same steps in a running flag
 * and callbacks, and ignores time until Start. UpGradeMethod stands apart: it is given a growing
 * time, not deltas.
 */
#include "framework/dormant/tween/progress_methods.h"

#include "engine/core/numbers.h"
#include "framework/foundation/helpers/extend_values.h"

namespace DiroDA {

using EngineExtend::InvokeIgnoreNull;

void LinearProgress::Init(float targetLength, float totalTime) {
    _totalLength = targetLength;
    _totalTime = totalTime;
    _currTime = _currenLength = 0;
}

float LinearProgress::LengthAfter(float deltaTime) const {
    // Once the time is up the length is the target exactly, whatever the sum of the steps has lost to rounding.
    if (_currTime + deltaTime >= _totalTime)
        return _totalLength;
    const float length = _currenLength + deltaTime * _totalLength / _totalTime;
    // The clamp follows the sign of the target: a target of -10 over 2 seconds goes to -2.5 after
    // 0.5 and must be stopped from below.
    return IsPositive() ? std::min(length, _totalLength) : std::max(length, _totalLength);
}

void LinearProgress::Advance(float deltaTime) {
    _currenLength = LengthAfter(deltaTime);
    // The clock moves last because LengthAfter reads it.
    _currTime = std::min(_currTime + deltaTime, _totalTime);
}

void SmoothDampMethod::ProcessTime(float deltaTime, float& deltaLength, float& currLength) {
    deltaLength = _getDeltaLength(deltaTime);
    Advance(deltaTime);
    currLength = _currenLength;
}

void ViTimerMethod::Init(float targetLength, float currentLength, float totalTime) {
    Init(targetLength, totalTime);
    _currenLength = currentLength;
    // Places the clock where the length already is: 25 of 100 over 4 seconds starts at 1, leaving
    // 3. A target of 0 counts as time already up.
    _currTime = targetLength != 0 ? currentLength * totalTime / targetLength : totalTime;
}

void ViTimerMethod::Start() {
    _isStart = true;
    InvokeIgnoreNull(OnStart);
}

void ViTimerMethod::End() {
    // Cleared before the callback, so that OnEnd can start the timer again.
    _isStart = false;
    InvokeIgnoreNull(OnEnd);
}

void ViTimerMethod::Reset() {
    _currTime = _currenLength = 0;
    _isStart = false;
}

void ViTimerMethod::ProcessTime(float deltaTime) {
    if (!_isStart)
        return;
    Advance(deltaTime);
    // Exact comparison works because LengthAfter returns the target itself at the end. OnEnd
    // therefore runs before the last OnValueChanged.
    if (_currenLength == _totalLength)
        End();
    InvokeIgnoreNull(OnValueChanged, _currenLength);
}

void UpGradeMethod::GetLowLevelAndValue(int highLevel, int highValue, int deltaValue, int& lowLevel,
                                        int& lowValue) const {
    lowLevel = highLevel;
    std::int64_t value = std::int64_t{highValue} - deltaValue;
    // Borrows from the levels below until the debt is paid. Level 3 with 10, less 50, is -40;
    // thresholds of 30 for level 2 and 40 for level 1 bring it to level 1 with 30. A debt larger
    // than all of them ends at level 0 with 0.
    while (value < 0 && lowLevel > 0)
        value += GetValueOfLevel(--lowLevel);
    if (value < 0 || lowLevel < 0)
        value = lowLevel = 0;
    lowValue = engine::SaturatingCast<int>(value);
}

void UpGradeMethod::ComputeOnce(int startLevel, int startValue, int upgradeValue, int& resultLevel, int& resultValue,
                                int& maxValue) const {
    maxValue = GetValueOfLevel(startLevel);
    resultLevel = startLevel;
    resultValue = engine::WrappingAdd(startValue, upgradeValue);
    // A level without a recorded threshold counts as 0, so a value of 0 or more leaves it at once.
    if (resultValue >= maxValue) {
        ++resultLevel;
        resultValue -= maxValue;
    }
}

void UpGradeMethod::Start(int startLevel, int startValue, int totalValue) {
    _currLevel = startLevel;
    _currValue = startValue;
    _totalValue = totalValue;
    _time = 0;
}

void UpGradeMethod::ProcessTime(float time) {
    const float elapsed = time - std::exchange(_time, time);
    if (elapsed <= 0) {
        InvokeIgnoreNull(OnEnd);
        InvokeIgnoreNull(OnLevelChanged, _currLevel);
        return;
    }
    const int levelBefore = _currLevel;
    int filled = 0;
    ComputeOnce(_currLevel, _currValue, engine::SaturatingCast<int>(elapsed * _totalValue), _currLevel, _currValue,
                filled);
    if (_currLevel != levelBefore)
        InvokeIgnoreNull(OnLevelChanged, _currLevel);
    InvokeIgnoreNull(OnValueChanged, _currValue, GetValueOfLevel(_currLevel));
}

} // namespace DiroDA
