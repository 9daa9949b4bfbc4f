// Helpers that animate progress bars: two move a length linearly to a target over a given time, the third runs a level
// bar through its level-ups.
#pragma once

#include <functional>
#include <map>

namespace DiroDA {

class LinearProgress {
public:
    void Init(float targetLength, float totalTime);
    bool IsPositive() const { return _totalLength > 0; }
    // The length that the next `deltaTime` adds, which never overshoots the target.
    float _getDeltaLength(float deltaTime) const { return LengthAfter(deltaTime) - _currenLength; }

protected:
    float LengthAfter(float deltaTime) const;
    void Advance(float deltaTime);

    float _totalTime = 1;
    float _currTime = 0;
    float _currenLength = 0;
    float _totalLength = 0;
};

class SmoothDampMethod : public LinearProgress {
public:
    void ProcessTime(float deltaTime, float& deltaLength, float& currLength);
};

class ViTimerMethod : public LinearProgress {
public:
    using LinearProgress::Init;
    void Init(float targetLength, float currentLength, float totalTime);
    void Start();
    void End();
    void Reset();
    void ProcessTime(float deltaTime);

    std::function<void(float)> OnValueChanged;
    std::function<void()> OnEnd;
    std::function<void()> OnStart;

private:
    bool _isStart = false;
};

class UpGradeMethod {
public:
    // Records the value that fills a level; the first value given for a level stays.
    void SetData(int level, int exp) { _dic.emplace(level, exp); }
    bool IsContainsKey(int level) const { return _dic.contains(level); }
    int GetValueOfLevel(int level) const { return IsContainsKey(level) ? _dic.at(level) : 0; }

    void GetLowLevelAndValue(int highLevel, int highValue, int deltaValue, int& lowLevel, int& lowValue) const;
    // Gains one level at most.
    void ComputeOnce(int startLevel, int startValue, int upgradeValue, int& resultLevel, int& resultValue,
                     int& maxValue) const;
    void Start(int startLevel, int startValue, int totalValue);
    // `time` runs from 0 to 1; a call that does not advance it ends the animation.
    void ProcessTime(float time);

    std::function<void()> OnEnd;
    std::function<void(int level)> OnLevelChanged;
    std::function<void(int value, int threshold)> OnValueChanged;

private:
    std::map<int, int> _dic;
    int _currLevel = 0;
    int _currValue = 0;
    int _totalValue = 1;
    float _time = 0;
};

} // namespace DiroDA
