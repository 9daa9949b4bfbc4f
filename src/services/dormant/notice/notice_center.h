// Sorts incoming mails, notices and bonus codes into three lists, and empties them at a fixed interval. Only mails have
// a consumer so far, and the game has no source that feeds the centre.
#pragma once

#include "framework/logic/actuator.h"
#include "services/dormant/notice/notice_blocks.h"

#include <atomic>

namespace DiroDA {

struct MailSystem {
    // Logs each mail whose filter lacks parameters.
    static void DataInbound(const std::vector<MailDataBlock>& dataList);
};

class NoticeCenter : public SingletonActuatorBaseWidget<NoticeCenter> {
public:
    static inline float ProcessInterval = 10; // seconds

    static void BootUp();
    static void ShutDown();
    static bool IsBootUp() { return isBootUp_; }

    // The JSON text of a NoticeDataContainer. Any thread may call it; the dispatch never waits for that thread.
    static void OnDataInbound(std::string_view context);
    static bool IsDeserializing() { return readers_ > 0; }

    // Copies of what waits for the next dispatch.
    static std::vector<MailDataBlock> Mails();
    static std::vector<NotificationDataBlock> Notifications();
    static std::vector<BonusCodeBlock> BonusCodes();

    void OnPhysicsStep() override;

private:
    static inline bool isBootUp_ = false;
    static inline std::atomic<int> readers_ = 0;
    static inline float processTimer_ = 0;
};

} // namespace DiroDA
