// The toolbox that screens, tabs and widget handles share: texts, the upkeep of view services, avatars, and questions
// to the save queue. It has no state.
#pragma once

#include "data/assets/asset_loader.h"
#include "framework/core/data_set_assistant.h"
#include "player/data/player_property_token.h"
#include "ui/text/text_service.h"

namespace DiroDA {

// What a screen is opened with. An argument of another type than the screen expects counts as missing.
using UiArgs = std::vector<Arg>;

class UiViewLogicBasal : public Object, public DataSetAssistant {
public:
    static constexpr AssetCategoryTag UiAvatarAssetType = AssetCategoryTag::ACT_EntityAvatar;
    // For an amount that falls short, the same in the normal case, and a quest that can be handed in.
    static constexpr Color RedColor = Color::FromBytes(0xFF, 0x2D, 0x40);
    static constexpr Color WhiteColor = Color::FromBytes(0xFF, 0xFF, 0xFF);
    static constexpr Color TaskCompleteColor = Color::FromBytes(0xF8, 0xE4, 0x75);
    static constexpr int NullTaskToken = 0;

    static UiTokenTextSvr::TimeText GenTimeText(int64_t seconds) { return UiTokenTextSvr::GenTimeText(seconds); }
    static std::string GenPercentText(float value) { return UiTokenTextSvr::GenPercentText(value); }
    static std::string GetUiText(std::initializer_list<Arg> args) { return UiTokenTextSvr::TryGenText(args); }
    // From 0 to 1, and 1 when `de` is 0.
    template <class Number>
    static float CalcPercentFactor(Number me, Number de) {
        return de == 0 ? 1 : engine::Clamp01(static_cast<float>(me) / static_cast<float>(de));
    }

    static bool PropertyTaskIsOnImp(int token) { return token != NullTaskToken; }
    static void ErasePropertyOpTaskToken(int& token) { token = NullTaskToken; }
    static bool PropertyTaskActuatorIsIdle();
    static bool PropertyTaskActuatorIsOnWork() { return !PropertyTaskActuatorIsIdle(); }
    static bool PropertyTaskActuatorHasModifySignal();
    static bool PropertyTaskActuatorHasModifySignal(const PropertyTokenSet& tokens);

    // A copy of the loaded template that releases the parcel when it is destroyed; none without a parcel.
    static Ref<SceneObject> InstantiateParcel(const AssetParcelPtr<ObjectTemplate>& parcel,
                                              Ref<SceneObject> parent = {});

    // After a failure, which is logged, the result is an empty object, so that there is always something to place.
    static Ref<SceneObject> LoadUiAvatarGoInst(int avatarId);
    static Ref<SceneObject> LoadUiAvatarGoInst(const std::string& assetName);
    static AssetParcelPtr<ObjectTemplate> LoadUiAvatarAsset(const std::string& assetName);

    // A view service that is started and has built its model. View data models are kept up in the same way.
    template <class Service>
    static std::shared_ptr<Service> TryAssemblyUiViewSvr() {
        const auto service = std::make_shared<Service>();
        service->NotifyBeginService();
        service->NotifyReqBuildDataViewModel();
        return service;
    }

    template <class Service>
    static void TryDisposeUiViewSvr(std::shared_ptr<Service>& service) {
        if (service)
            std::exchange(service, nullptr)->NotifyDispose();
    }

    // Replaces the held service, if any, by a fresh one.
    template <class Service>
    static void RebuildUiViewSvr(std::shared_ptr<Service>& service) {
        TryDisposeUiViewSvr(service);
        service = TryAssemblyUiViewSvr<Service>();
    }

    template <class Service>
    static void RebuildUiViewSvr(std::shared_ptr<Service>& service, decltype(Service::ProviderArg) providerArg) {
        TryDisposeUiViewSvr(service);
        const auto fresh = std::make_shared<Service>();
        fresh->ConferProviderArg(std::move(providerArg));
        fresh->NotifyBeginService();
        fresh->NotifyReqBuildDataViewModel();
        service = fresh;
    }

    // For each frame: when what the service watches has changed, it is replaced, and then each action is called with
    // the fresh one, as a `Service&`, in a guard of its own.
    template <class Service, class... Actions>
    static void TryInvokeActionOnUiViewSvrHasModifySignal(std::shared_ptr<Service>& service, Actions... actions) {
        if (sizeof...(actions) == 0 || !service || !service->HasModifySignal())
            return;
        RebuildUiViewSvr(service);
        InvokeEach(service, actions...);
    }

    template <class Model>
    static void TryAssemblyDatumModel(std::shared_ptr<Model>& model) {
        TryDisposeDatumModel(model);
        model = TryAssemblyUiViewSvr<Model>();
    }

    template <class Model>
    static void TryDisposeDatumModel(std::shared_ptr<Model>& model) {
        if (model)
            model->NotifyEndService();
        TryDisposeUiViewSvr(model);
    }

    template <class Model, class... Actions>
    static void TryInvokeActionBaseDatumModel(std::shared_ptr<Model>& model, Actions... actions) {
        if (model)
            InvokeEach(model, actions...);
    }

    template <class Model, class... Actions>
    static void TryInvokeActionOnDatumModelHasModifySignal(std::shared_ptr<Model>& model, Actions... actions) {
        if (sizeof...(actions) == 0 || !model || !model->HasModifySignal())
            return;
        TryAssemblyDatumModel(model);
        InvokeEach(model, actions...);
    }

private:
    // Holds the subject, since an action may drop it.
    template <class Subject, class... Actions>
    static void InvokeEach(std::shared_ptr<Subject> subject, Actions&... actions) {
        (Guard([&] { actions(*subject); }), ...);
    }
};

} // namespace DiroDA
