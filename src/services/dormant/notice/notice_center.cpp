/*
 * Parses incoming JSON and files each block by kind in one of three inboxes, each with its own
 * lock. OnDataInbound fills them, and OnPhysicsStep empties them once the interval has passed and
 * nobody is reading. Mails go on to MailSystem, while notices and bonus codes are dropped when
 * taken.
 */
#include "services/dormant/notice/notice_center.h"

#include <mutex>

namespace DiroDA {
namespace {

// The raw integer is logged too, since it may match no enumerator.
void Report(std::string_view failure, const NoticeCenterDataBlock& block) {
    Log::Error("[{0}] [Enum: {1}] [Int: {2}]", failure, block.EnumMark(), block.TypeMark);
}

// The waiting blocks of one kind, behind a lock of their own.
template <class BlockT>
class Inbox {
public:
    static Inbox& Instance() {
        static Inbox inbox;
        return inbox;
    }

    void Read(const NoticeCenterDataBlock& source, std::string_view failure) {
        // Parsing happens before the lock is taken, so the lock is held only for the append. Empty
        // or null content counts as a failure as well.
        auto block = JsonSerializeHelper::JsonDeserialize<BlockT>(source.Content);
        if (!block)
            return Report(failure, source);
        const std::scoped_lock lock(mutex_);
        blocks_.push_back(std::move(*block));
    }

    std::vector<BlockT> Copy() {
        const std::scoped_lock lock(mutex_);
        return blocks_;
    }

    // Nothing while another thread holds the lock.
    std::vector<BlockT> TryTake() {
        const std::unique_lock lock(mutex_, std::try_to_lock);
        return lock ? std::exchange(blocks_, {}) : std::vector<BlockT>();
    }

    void Clear() {
        const std::scoped_lock lock(mutex_);
        blocks_.clear();
    }

private:
    std::mutex mutex_;
    std::vector<BlockT> blocks_;
};

void Sort(const NoticeCenterDataBlock& block) {
    switch (block.EnumMark()) {
    case NoticeDataMark::Mail:
        return Inbox<MailDataBlock>::Instance().Read(block, "邮件数据解析错误！");
    case NoticeDataMark::Notice:
        return Inbox<NotificationDataBlock>::Instance().Read(block, "公告数据解析错误！");
    case NoticeDataMark::BonusCode:
        return Inbox<BonusCodeBlock>::Instance().Read(block, "奖励码数据解析错误！");
    // TypeMark is cast unchecked, so Invalid and numbers outside the enum both end here.
    default:
        Report("公告中心数据类型不合法", block);
    }
}

std::size_t ParametersNeeded(MailFilterType filter) {
    switch (filter) {
    case MailFilterType::Orient:
        return 1;
    case MailFilterType::RegistTime:
    case MailFilterType::PlayerLevelRange:
    case MailFilterType::LoginBehaviour:
        return 2;
    // All and unknown filter types need no parameters, so their mails are never reported.
    default:
        return 0;
    }
}

} // namespace

void MailSystem::DataInbound(const std::vector<MailDataBlock>& dataList) {
    for (const MailDataBlock& mail : dataList)
        if (mail.FilterParamArray.size() < ParametersNeeded(mail.EnumFilterType()))
            Log::Error("邮件解析错误 [Type: {0}] 参数不足", mail.EnumFilterType());
}

void NoticeCenter::BootUp() {
    // The exchange tests and sets the flag in one step; a second boot logs an error and changes
    // nothing else.
    if (std::exchange(isBootUp_, true))
        return Log::Error("[NoticeCenter] Boot twice!");
    BootUpActuator("NoticeCenter");
}

void NoticeCenter::ShutDown() {
    if (!std::exchange(isBootUp_, false))
        return Log::Error("[NoticeCenter] Cannot release before boot!");
    // The inboxes are static and outlive the actuator, so blocks left in them would turn up after
    // the next boot.
    Inbox<MailDataBlock>::Instance().Clear();
    Inbox<NotificationDataBlock>::Instance().Clear();
    Inbox<BonusCodeBlock>::Instance().Clear();
    ShutOffActuator();
}

void NoticeCenter::OnDataInbound(std::string_view context) {
    struct Reading {
        // A count, not a flag, because several threads may read at once. The destructor lowers it
        // on every way out, including the early return.
        Reading() { ++readers_; }
        ~Reading() { --readers_; }
    } const reading;

    const auto container = JsonSerializeHelper::JsonDeserialize<NoticeDataContainer>(context);
    if (!container)
        return;
    for (const auto& block : container->Datas)
        if (block)
            Sort(*block);
}

std::vector<MailDataBlock> NoticeCenter::Mails() {
    return Inbox<MailDataBlock>::Instance().Copy();
}

std::vector<NotificationDataBlock> NoticeCenter::Notifications() {
    return Inbox<NotificationDataBlock>::Instance().Copy();
}

std::vector<BonusCodeBlock> NoticeCenter::BonusCodes() {
    return Inbox<BonusCodeBlock>::Instance().Copy();
}

void NoticeCenter::OnPhysicsStep() {
    // Time keeps adding up during a read. With an interval of 10, a read lasting from second 9 to
    // 12 delays the dispatch to about 12, and the next is due 10 seconds after that.
    processTimer_ += Time::PhysicsStep;
    if (IsDeserializing() || processTimer_ < ProcessInterval)
        return;
    // The timer restarts even if an inbox turns out to be locked; its blocks then wait for the
    // next dispatch.
    processTimer_ = 0;
    MailSystem::DataInbound(Inbox<MailDataBlock>::Instance().TryTake());
    Inbox<NotificationDataBlock>::Instance().TryTake();
    Inbox<BonusCodeBlock>::Instance().TryTake();
}

} // namespace DiroDA
