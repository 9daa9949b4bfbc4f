// The units of work of a preloader. A cell starts its load the first time that it is worked, and is then asked in every
// tick whether it has ended. An exception from its action is logged, and the cell still ends.
#pragma once

#include "data/assets/asset_category.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class PreLoadWorkCellBase {
public:
    ENGINE_MEMBER_ENUM(WorkStageTag, int32_t, WaitOp, LoadTaskImping, DoMonitorTaskEndSignal, TaskIsEnd);

    virtual ~PreLoadWorkCellBase() = default;

    // The share of the whole queue that is done after this cell, in percent.
    float WorkPropress = 0;

    int LoadCount() const { return loadCount_; }
    void SetLoadCount(int count) { loadCount_ = std::clamp(count, 1, 100); }
    bool TaskIsEnd() const { return stage_ == WorkStageTag::TaskIsEnd; }
    void MarkTaskEndTag() { stage_ = WorkStageTag::TaskIsEnd; }
    void Work();

protected:
    virtual void OnDoLoad() = 0;
    virtual void OnDoMonitorLoadEnd() { MarkTaskEndTag(); }
    virtual void OnEndLoad() {}

private:
    WorkStageTag stage_ = WorkStageTag::WaitOp;
    int loadCount_ = 1;
};

// Without an action it lets one frame pass.
class PreLoadWorkCell : public PreLoadWorkCellBase {
public:
    explicit PreLoadWorkCell(std::function<void()> action = {}) : DoLoadAction(std::move(action)) {}

    std::function<void()> DoLoadAction;

private:
    void OnDoLoad() override;
};

// Ends when the scene has loaded or has failed to.
class PreLoadSceneWorkCell : public PreLoadWorkCellBase {
public:
    explicit PreLoadSceneWorkCell(std::string sceneTag) : SceneTag(std::move(sceneTag)) {}

    std::string SceneTag;

private:
    void OnDoLoad() override;
    void OnDoMonitorLoadEnd() override;
};

// Hands a description of what to load, with or without its category, to whichever actions are set.
template <class T, class TR = void>
class PreLoadAssetWorkCellBase : public PreLoadWorkCellBase {
public:
    explicit PreLoadAssetWorkCellBase(T description, AssetCategoryTag category = AssetCategoryTag::ACT_Unknown)
        : LoadContextDesc(std::move(description)), AssetType(category) {}

    T LoadContextDesc;
    AssetCategoryTag AssetType;
    std::function<TR(const T&, AssetCategoryTag)> DoLoadActionMI;
    std::function<TR(const T&)> DoLoadActionMII;
};

template <class T>
class PreLoadAssetWorkCell : public PreLoadAssetWorkCellBase<T> {
public:
    using PreLoadAssetWorkCellBase<T>::PreLoadAssetWorkCellBase;

private:
    void OnDoLoad() override {
        if (this->DoLoadActionMI && this->AssetType == AssetCategoryTag::ACT_Unknown)
            return;
        Guard([this] {
            if (this->DoLoadActionMI)
                this->DoLoadActionMI(this->LoadContextDesc, this->AssetType);
            if (this->DoLoadActionMII)
                this->DoLoadActionMII(this->LoadContextDesc);
        });
    }
};

// Loads up to LoadCount targets and then hands each to EndLoadAction, which is how a pool is filled ahead. TR tests
// false when a load gave nothing.
template <class T, class TR>
class PreLoadTargetsWorkCell : public PreLoadAssetWorkCellBase<T, TR> {
public:
    using PreLoadAssetWorkCellBase<T, TR>::PreLoadAssetWorkCellBase;

    std::function<void(const TR&)> EndLoadAction;

private:
    TR LoadOne() {
        TR target{};
        if (this->DoLoadActionMI && this->AssetType != AssetCategoryTag::ACT_Unknown)
            target = this->DoLoadActionMI(this->LoadContextDesc, this->AssetType);
        return target || !this->DoLoadActionMII ? target : this->DoLoadActionMII(this->LoadContextDesc);
    }

    void OnDoLoad() override {
        Guard([this] {
            while (std::ssize(LoadTgts) < this->LoadCount()) {
                TR target = LoadOne();
                if (!target)
                    return;
                LoadTgts.push_back(std::move(target));
            }
        });
    }

    void OnEndLoad() override {
        if (EndLoadAction)
            Guard([this] { std::ranges::for_each(LoadTgts, EndLoadAction); });
        LoadTgts.clear();
        this->DoLoadActionMI = nullptr;
        this->DoLoadActionMII = nullptr;
        EndLoadAction = nullptr;
    }

    std::vector<TR> LoadTgts;
};

} // namespace DiroDA
