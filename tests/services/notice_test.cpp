/*
 * Feeds the notice centre, the red dots and the event hub by hand and checks what they hold, call
 * and report. The notice test pushes JSON in, lets game time pass and reads the lists back; the
 * red dot test follows one node to a scene object; the last fires events at a listener that
 * removes itself. Expected errors are collected through TakeFailures, so their order and number
 * are part of each check.
 */
#include "data/rows/economy/quest_data.h"
#include "engine/scene/scene_object.h"
#include "services/dormant/notice/notice_center.h"
#include "services/dormant/notice/notify_center.h"
#include "services/dormant/notice/red_dot_system.h"
#include "support/game_data.h"

#include <gmock/gmock.h>
#include <thread>

namespace DiroDA {
namespace {

using namespace support;
using testing::ElementsAre;
using testing::HasSubstr;

TEST(NoticeCenter, KeepsTheGoodBlocksAndDispatchesThemAfterTheInterval) {
    NoticeCenter::BootUp();
    // The second boot is deliberate and gives the first failure in the list below. Blocks after a
    // bad one must still be read: of this batch two mails and one notification stay.
    NoticeCenter::BootUp();
    NoticeCenter::OnDataInbound(R"({"Datas": [
        {"TypeMark": 1, "Content": "{\"MailUid\": 4, \"FilterType\": 2, \"FilterParamArray\": [1]}"},
        {"TypeMark": 7, "Content": "{}"}, null,
        {"TypeMark": 1, "Content": "{broken"},
        {"TypeMark": 3, "Content": null},
        {"TypeMark": 1, "Content": "{\"FilterType\": 1, \"FilterParamArray\": [1], \"MailContent\": null}"},
        {"TypeMark": 2, "Content": "{\"NoticeContent\": \"Hello\", \"EndTimeStamp\": 5000000000}"}]})");
    NoticeCenter::OnDataInbound(R"({"Datas": null})");
    NoticeCenter::OnDataInbound("[");
    EXPECT_THAT(TakeFailures(), ElementsAre(HasSubstr("Boot twice"), "[公告中心数据类型不合法] [Enum: 7] [Int: 7]",
                                            HasSubstr("Tag: [T]"), "[邮件数据解析错误！] [Enum: Mail] [Int: 1]",
                                            HasSubstr("[Enum: BonusCode]"), HasSubstr("Tag: [T]")));
    // 9.9 and then 0.2 seconds put the dispatch between 9.9 and 10.1: the lists are still full at
    // the first check and empty at the second.
    RunSeconds(9.9f);
    EXPECT_EQ(NoticeCenter::Mails().size(), 2u);
    // 5,000,000,000 does not fit in 32 bits, so a narrower time stamp would show here.
    EXPECT_EQ(NoticeCenter::Notifications().at(0).EndTimeStamp, 5'000'000'000);
    RunSeconds(0.2f);
    // Both mails got through parsing, so a filter with too few parameters is reported only at
    // dispatch. The mail leaves the list all the same.
    EXPECT_THAT(TakeFailures(), ElementsAre("邮件解析错误 [Type: RegistTime] 参数不足"));
    EXPECT_TRUE(NoticeCenter::Mails().empty());
    EXPECT_TRUE(NoticeCenter::Notifications().empty());

    // Data may come in from another thread. The join makes the call finish before the list is
    // read, and no frame has to run in between.
    std::thread(NoticeCenter::OnDataInbound, R"({"Datas": [{"TypeMark": 3, "Content": "{}"}]})").join();
    EXPECT_EQ(NoticeCenter::BonusCodes().size(), 1u);
    NoticeCenter::ShutDown();
    EXPECT_TRUE(NoticeCenter::BonusCodes().empty());
    NoticeCenter::ShutDown();
    EXPECT_EQ(TookFailure("Cannot release before boot"), 1);
}

TEST(RedDotSystem, ADotFollowsItsNodeUntilItIsDestroyed) {
    BootGameData();
    const auto config = std::make_shared<RedDotConfig>();
    config->Key = 50;
    config->Conditions = {7};
    RedDotConfig::Db().TryInjectDataToDB({config});
    // Key 49 has no config, while 50 has one whose condition 7 has no node yet. Both give 0, so
    // the node may only be added after these calls.
    EXPECT_EQ(RedDotSystem::RegistRedDot([](bool) {}, 49), 0);
    EXPECT_EQ(RedDotSystem::RegistRedDot([](bool) {}, 50), 0);
    EXPECT_THAT(TakeFailures(), ElementsAre("找不到红点配置: 49", "找不到红点算子: 7"));

    const auto node = RedDotSystem::Nodes()[7] = std::make_shared<MailRedDotNode>();
    node->ValueCache = true;
    const auto owner = SceneObject::Create("Tab");
    const auto dot = SceneObject::Create("RedDotObject", owner);
    dot->SetActive(false);
    // The owner is off while the component is added, so that ConfigId is already 50 when it is
    // switched on. The dot then shows the cached true without any Notify.
    owner->SetActive(false);
    owner->AddComponent<RedDotBehaviour>()->ConfigId = 50;
    owner->SetActive(true);
    EXPECT_TRUE(dot->IsActive());
    node->Listener.Notify(false);
    EXPECT_FALSE(dot->IsActive());

    owner->Destroy();
    RunFrames();
    EXPECT_EQ(node->Listener.Count(), 0);
}

TEST(NotifyCenter, HoldsAListenerOnceAndLetsItLeaveWhileCalled) {
    std::vector<int> heard;
    NotifyCenter::Listener listener;
    // Captured by reference, because the pointer is still empty when the lambda is made; a copy
    // would give UnRegister nothing to remove.
    listener = std::make_shared<NotifyCenter::OnNotifyDelegate>([&](const IEvent* note) {
        heard.push_back(dynamic_cast<const IEventTalkID&>(*note).talkid);
        NotifyCenter::UnRegister(IEventType::TalkEnd, listener);
    });
    NotifyCenter::Register(IEventType::TalkEnd, listener);
    NotifyCenter::Register(IEventType::TalkEnd, listener);
    const IEventTalkID talk(3);
    for (const IEventType type : {IEventType::TalkStart, IEventType::TalkEnd, IEventType::TalkEnd})
        NotifyCenter::FireEvent(type, &talk);
    // A single 3 proves three things: TalkStart did not reach the listener, the double
    // registration did not call it twice, and the second TalkEnd came after it had left.
    EXPECT_THAT(heard, ElementsAre(3));
    // The type still counts as having a listener after its last one has left; only
    // UnRegisterTypeAll clears that.
    EXPECT_TRUE(NotifyCenter::HasListener(IEventType::TalkEnd));
    NotifyCenter::UnRegisterTypeAll(IEventType::TalkEnd);
    EXPECT_FALSE(NotifyCenter::HasListener(IEventType::TalkEnd));
}

} // namespace
} // namespace DiroDA
