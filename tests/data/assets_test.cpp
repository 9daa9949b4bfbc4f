/*
 * Tests the path from an asset's name to a clone in the scene: signatures, loading, reference
 * counts, scenes, sprite atlases and object pools. The fixture opens a small pack and collects
 * each callback's answer as text, so a test can compare what arrived and in which order.
 * Asynchronous work moves on only while frames run, so the checks before and after RunFrames tell
 * an immediate answer from a later one. The catalog's reference count shows whether a parcel or
 * pool still holds its asset.
 */
#include "data/assets/parcel_deposit.h"
#include "data/assets/scene_loader.h"
#include "data/assets/sprite_atlas_deposit.h"
#include "data/pools/go_inst_common_dock.h"
#include "data/pools/go_inst_pool_widget.h"
#include "engine/device/wall_clock.h"
#include "engine/scene/scene.h"
#include "framework/dormant/helpers/asset_shell.h"
#include "small_pack.h"

#include <gmock/gmock.h>

using namespace DiroDA;
using namespace support;
using enum AssetCategoryTag;
using engine::Catalog;
using testing::ElementsAre;
using Loader = AssetLoaderWidget;
using Pools = EngineGoInstPoolWidget;

namespace {

const std::string Spark = "++/Effect/NormalEffect/Spark";
// Present in the pack but not valid JSON, so a request for it is accepted and fails only during
// the load, whereas an absent name is refused at once.
const std::string Broken = "++/Effect/NormalEffect/Broken";

class Assets : public testing::Test {
protected:
    Assets() {
        pack_.Add(Spark, "template", R"({"name":"Spark","position":[1,2]})")
            .Add(Broken, "template", "{")
            .Add("++/Scene/Scene/Field", "template", R"({"name":"Field","children":[{"name":"Grass"}]})")
            .Open();
    }

    // Notes each answer as token, result and whether a parcel came, for example "1001 Success
    // True". The return value is the token, or 0 for a refused request.
    int Request(const std::string& signature) {
        return Loader::ReqAsyncLoadAsset<ObjectTemplate>(signature, [this](int token, auto result, auto parcel) {
            answers.push_back(Format("{0} {1} {2}", token, result, parcel != nullptr));
        });
    }

    // Notes only the token and whether a clone came, for example "1001 True".
    Pools::GoInstSignal NoteClone() {
        return [this](int token, Ref<SceneObject> clone) { answers.push_back(Format("{0} {1}", token, bool(clone))); };
    }
    int RequestClone(const std::string& signature, float timeOut = 10) {
        return Pools::ReqObtainGoInstAsync(signature, NoteClone(), true, Seconds(timeOut));
    }

    std::vector<std::string> answers;

private:
    SmallPack pack_;
};

TEST(Signatures, JoinMarkPrefixAndTag) {
    const auto& signature = AssetSignatureAuxKit::TryObtainAssetSignature(ACT_VIB, "StageData");
    EXPECT_EQ(signature, "++/VIB/StageData");
    // Compares addresses, so both ways of asking must return the very same stored string and not
    // just equal text.
    EXPECT_EQ(&signature, &AssetSignatureAuxKit::TryObtainAssetSignature("VIB/", "StageData"));
    EXPECT_EQ(AssetSignatureAuxKit::TryObtainAssetSignature(ACT_UIEft, "Glow"), "++/UI/UIEftGlow");
    // An unknown category or a name of nothing but white space gives an empty signature.
    EXPECT_EQ(AssetSignatureAuxKit::TryObtainAssetSignature(ACT_Unknown, "Glow"), "");
    EXPECT_EQ(AssetSignatureAuxKit::TryObtainAssetSignature(ACT_VIB, " \t"), "");
}

TEST(AssetShells, LoadWithTheAssetThatTheyReferTo) {
    using Hollowmere::Nivo::AssetShell;
    SmallPack pack;
    pack.Add(Spark, "template", R"({"name":"Spark"})")
        .Add("++/AssetShell/Good", "shell", R"({"RefAsset":")" + Spark + R"(","RefAssetPath":"effects/spark"})")
        .Add("++/AssetShell/Loop", "shell", R"({"RefAsset":"++/AssetShell/Loop"})")
        .Open();
    const auto shell = engine::Require(Loader::ReqLoadAsset<AssetShell>(ACT_AssetShell, "Good")).AssetReqResult;
    // Pointer equality shows that the shell holds the shared template and not a second copy of it.
    EXPECT_EQ(shell->RefAsset, Catalog::Share<ObjectTemplate>(Spark));
    EXPECT_EQ(shell->RefAssetPath, "effects/spark");
    // This shell refers to itself, so loading must notice the circle and throw instead of
    // following it without end.
    EXPECT_THROW(Catalog::Share<AssetShell>("++/AssetShell/Loop"), engine::DataError);
}

TEST(SpriteDescriptors, NeedThreeWordCharactersOnEachSide) {
    // "Ui" and "Go" have two characters, the hyphen and the full-width question mark are not word
    // characters, and a space after the bracket spoils the match. With two opening brackets the
    // atlas runs up to the last one and the sprite begins after the first, so the parts overlap.
    const std::pair<std::string, const char*> cases[] = {{"Items[Gold]", "Items|Gold"},
                                                         {"My Items[金币堆]", "My Items|金币堆"},
                                                         {"One[Two[Six]", "One[Two|Two[Six"},
                                                         {"Items[µªー々]", "Items|µªー々"},
                                                         {"Items[金币？]", "|"},
                                                         {"Items[abc،]", "|"},
                                                         {"Ui[Gold]", "|"},
                                                         {"Items[Go]", "|"},
                                                         {"Items[Go-ld]", "|"},
                                                         {"Items[Gold] ", "|"},
                                                         {"Items", "|"},
                                                         {"", "|"},
                                                         {"Items[" + std::string(100, 'a') + "]", "|"}};
    for (const auto& [descriptor, parts] : cases) {
        // Filled beforehand to show that a refused descriptor empties both outputs instead of
        // leaving the old values.
        std::string atlas = "old";
        std::string sprite = "old";
        const bool legal = SpriteAtlasAux::FetchAtlasTagAndSpriteName(descriptor, atlas, sprite);
        EXPECT_EQ(atlas + "|" + sprite, parts);
        EXPECT_EQ(TakeFailures().size(), legal ? 0u : 1u) << descriptor;
    }
}

TEST_F(Assets, StayLoadedUntilEveryParcelIsReleased) {
    EXPECT_FALSE(Loader::ReqLoadAsset<ObjectTemplate>(ACT_StdEft, "Absent"));
    const auto first = Loader::ReqLoadAsset<ObjectTemplate>("Effect/NormalEffect/", "Spark");
    const auto second = Loader::ReqLoadAsset<ObjectTemplate>(Spark);
    Loader::ReqReleaseAsset(first);
    // The second release of the same parcel must only be reported. If it lowered the count again,
    // it would take away the reference that the other parcel still holds.
    Loader::ReqReleaseAsset(first);
    EXPECT_EQ(TookFailure("[AssetParcel AssetObject Is Null][ParcelToken: 1001 ]"), 1);
    EXPECT_EQ(Catalog::ReferenceCount(Spark), 1);

    const auto clone = second->AssetReqResult->Instantiate();
    AssetReqParcelDepositEngineExt::DepositGoAssetReqParcel(clone, second);
    // Depositing a parcel twice on one clone must count once, so that the clone's end releases it
    // a single time and the count comes to exactly 0.
    AssetReqParcelDepositEngineExt::DepositGoAssetReqParcel(clone, second);
    clone->Destroy();
    RunFrames();
    EXPECT_EQ(Catalog::ReferenceCount(Spark), 0);
}

TEST_F(Assets, AsynchronousLoadsAnswerOnce) {
    // A name that is not in the pack gets token 0, and its answer comes inside the call, before
    // any frame has run.
    EXPECT_EQ(Request("++/Absent"), 0);
    Request(Spark);
    Request(Broken);
    EXPECT_THAT(answers, ElementsAre("0 Failed False"));
    RunFrames(4);
    EXPECT_THAT(answers, ElementsAre("0 Failed False", "1001 Success True", "1002 Failed False"));
    EXPECT_THAT(TakeFailures(), ElementsAre(testing::HasSubstr("Task Failed][TaskToken: 1002 ]"), testing::_));
}

// Shares the template's kind, so the entry of Spark fits it, but reading gives null without an
// error. That is a different failure from a missing or a broken asset.
struct Hollow : engine::Asset {
    static constexpr std::string_view Kind = ObjectTemplate::Kind;
    static std::shared_ptr<Hollow> Read(const std::string&) { return nullptr; }
};

TEST_F(Assets, ALoadThatGivesNothingFailsAndHoldsNothing) {
    EXPECT_FALSE(Loader::ReqLoadAsset<Hollow>(Spark));
    // Starts as Success so that a callback which never comes fails the test.
    auto result = AssetAsyncLoadResult::Success;
    Loader::ReqAsyncLoadAsset<Hollow>("Effect/NormalEffect/", "Spark", [&](int, auto given, auto) { result = given; });
    RunFrames(3);
    EXPECT_EQ(result, AssetAsyncLoadResult::Failed);
    EXPECT_EQ(Catalog::ReferenceCount(Spark), 0);
    EXPECT_THAT(TakeFailures(), testing::IsSupersetOf({testing::HasSubstr("TryLoadAsset Failed"),
                                                       testing::HasSubstr("AssetAsyncLoad Task Failed")}));
}

TEST_F(Assets, ACallbackMayCancelRequestAndFail) {
    int second = 0;
    // The token in second is captured by reference, since that request is made only after this
    // callback is handed over. The signature lives inside the callback and is read after the task
    // has cancelled itself, so the task must keep its callback alive until it returns.
    const auto meddle = [&, signature = Spark](int token, auto, auto) {
        Loader::ReqCancelAssetAsyncLoadTask(token);
        Loader::ReqCancelAssetAsyncLoadTask(second);
        Request(signature);
        throw std::runtime_error("boom");
    };
    Loader::ReqAsyncLoadAsset<ObjectTemplate>(Spark, meddle);
    second = Request(Spark);
    RunFrames(4);
    EXPECT_THAT(answers, ElementsAre("1003 Success True"));
    // One reference is from load 1001, which had its parcel before the callback threw, and one
    // from 1003, requested inside the callback. The cancelled 1002 holds none.
    EXPECT_EQ(Catalog::ReferenceCount(Spark), 2);
    EXPECT_THAT(TakeFailures(), ElementsAre(testing::HasSubstr("Has Exception][TaskToken: 1001 ]"), testing::_));
}

TEST_F(Assets, CancelledLoadsNeitherAnswerNorLeak) {
    const int running = Request(Spark);
    // The first load is cancelled after a frame has run, the second straight after its request.
    // Neither may keep a reference.
    RunFrames();
    Loader::ReqCancelAssetAsyncLoadTask(running);
    Loader::ReqCancelAssetAsyncLoadTask(Request(Spark));
    RunFrames(3);
    EXPECT_THAT(answers, ElementsAre());
    EXPECT_EQ(Catalog::ReferenceCount(Spark), 0);
}

TEST_F(Assets, SceneLoadsEndInSuccessOrFailure) {
    using Scenes = AaLoadSceneTaskActuator;
    // The loaded scene has to provide the effect dock checked below, so its service is booted
    // first.
    GoInstCommonDock::BootUp();
    Scenes::ReqLoadSceneAsync("Field");
    EXPECT_EQ(Scenes::TaskTag(), LoadSceneTaskTag::Loading);
    RunFrames();
    EXPECT_EQ(Scenes::TaskTag(), LoadSceneTaskTag::LoadSuccess);
    EXPECT_TRUE(engine::Scene::FindActive("Grass"));
    EXPECT_TRUE(GoInstCommonDock::StdEftDock);

    // The tag still says LoadSuccess from the scene before, so it must change for a failed load.
    Scenes::ReqLoadSceneAsync("Absent");
    RunFrames();
    EXPECT_EQ(Scenes::TaskTag(), LoadSceneTaskTag::LoadFailed);
    EXPECT_EQ(TakeFailures().size(), 2u);
}

TEST(SpriteDeposit, LoadsEachAtlasOnceAndReportsWhatIsMissing) {
    BootAssets();
    const auto deposit = SpriteAtlasDepositWidget::AcquireDepositWidget(SceneObject::Create());
    EXPECT_TRUE(deposit->TryObtainSprite("Items[Gold]") && deposit->TryObtainSprite("Items[Diamond]"));
    // Two sprites from one atlas share a single reference.
    EXPECT_EQ(Catalog::ReferenceCount("++/UI/SpriteAtlas/Items"), 1);
    // All three calls run only because each gives null. The blank name is passed over without a
    // report, the absent sprite gives one and the absent atlas two.
    EXPECT_FALSE(deposit->TryObtainSprite(" ") || deposit->TryObtainSprite("Items[Absent]") ||
                 deposit->TryObtainSprite("Absent[Gold]"));
    EXPECT_THAT(TakeFailures(),
                ElementsAre("[Sprite NOT Exist][Items[Absent]]", "[SpriteAtlas 加载错误][AtlasTag: Absent ]",
                            "[Obtain SpriteAtlas Is NULL][Absent[Gold]]"));
    // The atlases belong to the deposit's owner and are released when it is destroyed.
    deposit->Owner().Destroy();
    RunFrames();
    EXPECT_EQ(Catalog::ReferenceCount("++/UI/SpriteAtlas/Items"), 0);
}

TEST_F(Assets, PoolsReuseTheCloneIdleLongest) {
    const auto first = Pools::ReqObtainGoInst(ACT_StdEft, "Spark");
    const auto second = Pools::ReqObtainGoInst(Spark);
    EXPECT_TRUE(first->IsActive() && !first->Parent());
    Pools::ReqRefundGoInst(first);
    Pools::ReqRefundGoInst(second);
    // A clone that is already idle is refused. If it were queued twice, two callers could be given
    // the same object.
    Pools::ReqRefundGoInst(first);
    EXPECT_EQ(TookFailure("[Go Inst Is Marked In Pool]"), 1);
    // Clones come back in the order of their refund: first was given back before second, so it is
    // handed out before it.
    EXPECT_EQ(Pools::ReqObtainGoInst(Spark), first);
    EXPECT_EQ(Pools::ReqObtainGoInst(Spark), second);
    // A reused clone comes back inactive, unlike the fresh one above, and stands at the template's
    // position again.
    EXPECT_FALSE(first->IsActive());
    EXPECT_EQ(first->GetTransform().Position(), Vec3(1, 2, 0));
}

TEST_F(Assets, PoolsRefuseWhatIsNotTheirs) {
    EXPECT_FALSE(Pools::ReqObtainGoInst(ACT_VIB, "Spark") || Pools::ReqObtainGoInst(ACT_StdEft, "Absent"));
    const auto stranger = SceneObject::Create("Stranger");
    // An object that no pool has made is reported and destroyed, so the reference is empty after a
    // frame.
    Pools::ReqRefundGoInst(stranger);
    RunFrames();
    EXPECT_FALSE(stranger);
    EXPECT_THAT(TakeFailures(), ElementsAre(testing::HasSubstr("NOT Go Type"), testing::HasSubstr("Asset NOT Existed"),
                                            "[Refund Item Inst Error][Go Inst Pool Sing Comp Is Null][Stranger]"));
}

TEST_F(Assets, ACloneRequestedByCategoryComesLaterAndARefusalAtOnce) {
    const std::tuple<AssetCategoryTag, const char*, const char*> refusals[] = {
        {ACT_Unknown, "Spark", "[AssetCategoryTag Is Illegal][AssetCategory: ACT_Unknown ][AssetName: Spark ]"},
        {ACT_VIB, "Spark", "[AssetCategoryTag NOT Go Type][AssetCategory: ACT_VIB ]"},
        {ACT_StdEft, " ", "[AssetName Is Illegal][AssetCategory: ACT_StdEft ]"},
        {ACT_StdEft, "Absent", "[Asset NOT Existed][AssetCategory: ACT_StdEft ][AssetName: Absent ]"}};
    for (const auto& [category, name, problem] : refusals) {
        EXPECT_EQ(Pools::ReqObtainGoInstAsync(category, name, NoteClone()), 0);
        // The exchange empties the list for the next case. No frame has run, so the refusal must
        // have been answered inside the call.
        EXPECT_THAT(std::exchange(answers, {}), ElementsAre("0 False"));
        EXPECT_EQ(TookFailure(problem), 1) << problem;
    }
    Pools::ReqObtainGoInstAsync(ACT_StdEft, "Spark", NoteClone());
    EXPECT_THAT(answers, ElementsAre());
    RunFrames(4);
    EXPECT_THAT(answers, ElementsAre("1001 True"));
}

TEST_F(Assets, DisposalSparesPoolsThatAreInUseOrLocked) {
    const auto out = Pools::ReqObtainGoInst(Spark);
    const auto idle = Pools::ReqObtainGoInst(Spark);
    // Asks for disposal, lets a frame pass and tells by the asset's reference count whether the
    // pool is still there.
    const auto loadedAfterDisposal = [] {
        Pools::ReqTryDisposeGoInstPool();
        RunFrames();
        return Catalog::ReferenceCount(Spark) == 1;
    };
    Pools::ReqRefundGoInst(idle);
    EXPECT_TRUE(loadedAfterDisposal());
    // A pool with a clone still out keeps its asset but loses its idle clones.
    EXPECT_TRUE(out && !idle);
    Pools::ReqRefundGoInst(out);
    // Now every clone is back, so the lock alone keeps the pool from being disposed of.
    Pools::ReqLockTgtPool(Spark);
    EXPECT_TRUE(loadedAfterDisposal());
    Pools::ReqUnLockTgtPool(Spark);
    EXPECT_FALSE(loadedAfterDisposal());

    // This clone is destroyed by its holder and never refunded. The pool must outlast both
    // disposals that follow, and the loss is reported only once.
    Pools::ReqObtainGoInst(Spark)->Destroy();
    EXPECT_TRUE(loadedAfterDisposal() && loadedAfterDisposal());
    EXPECT_EQ(TookFailure("Be Destroyed Illegal"), 1);
}

TEST_F(Assets, ACloneThatDiesWhileIdleIsNotHandedOut) {
    const auto doomed = Pools::ReqObtainGoInst(Spark);
    // No frame runs between the two calls, so the clone is still taken back and dies while it lies
    // in the pool. The next request has to pass over it and give a live one.
    doomed->Destroy();
    Pools::ReqRefundGoInst(doomed);
    RunFrames();
    EXPECT_TRUE(Pools::ReqObtainGoInst(Spark));
}

TEST_F(Assets, PoolsGoOnAfterTheirServiceWasShutOffAndBootedAgain) {
    const auto out = Pools::ReqObtainGoInst(Spark);
    // Leaves one clone idle while the other stays out, so the shutdown meets both cases.
    Pools::ReqRefundGoInst(Pools::ReqObtainGoInst(Spark));
    Pools::ShutOff();
    RunFrames();
    Pools::BootUp();
    EXPECT_TRUE(Pools::ReqObtainGoInst(Spark));
    // This clone was handed out before the shutdown. The pool made after the new boot has to take
    // it back, place it under its own root and hand it out again.
    Pools::ReqRefundGoInst(out);
    EXPECT_TRUE(out->Parent()->Parent() == Pools::Root());
    EXPECT_EQ(Pools::ReqObtainGoInst(Spark), out);
}

TEST_F(Assets, CloneRequestsAreServedCancelledOrTimedOut) {
    engine::WallClock::Set(engine::WallClock::UtcNow());
    // A limit in the past runs out in the first frame and is answered with no clone. The second
    // request goes on waiting, and the cancelled third is never answered.
    RequestClone(Spark, -1);
    RequestClone(Spark);
    Pools::ReqCancelObtainGoInstTask(RequestClone(Spark));
    RunFrames();
    EXPECT_THAT(answers, ElementsAre("1001 False"));
    // This takes over from the load that is under way.
    EXPECT_TRUE(Pools::ReqObtainGoInst(Spark));
    RunFrames(3);
    EXPECT_THAT(answers, ElementsAre("1001 False", "1002 True"));
    // The direct request and the load already under way must end up with one reference between
    // them.
    EXPECT_EQ(Catalog::ReferenceCount(Spark), 1);

    // The load fails within these frames, but that does not answer the request. Only when the
    // clock has moved by its limit of 10 seconds does "1004 False" arrive.
    RequestClone(Broken);
    RunFrames(5);
    EXPECT_EQ(answers.size(), 2u);
    engine::WallClock::Advance(engine::TimeSpan::FromSeconds(10));
    RunFrames();
    EXPECT_EQ(answers.back(), "1004 False");
    EXPECT_FALSE(TakeFailures().empty());
}

} // namespace
