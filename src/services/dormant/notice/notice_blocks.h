// The JSON records that reach the notice centre: a container of blocks, each of which holds a mail, a notice or a bonus
// code as a JSON text of its own.
#pragma once

#include "engine/core/records/fields.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

ENGINE_ENUM(NoticeDataMark, std::int32_t, Invalid, Mail, Notice, BonusCode);
ENGINE_ENUM(MailFilterType, std::int32_t, All, Orient, RegistTime, PlayerLevelRange, LoginBehaviour);

struct NoticeCenterDataBlock {
    int TypeMark = 0;
    std::string Content;

    NoticeDataMark EnumMark() const { return static_cast<NoticeDataMark>(TypeMark); }
    void Describe(FieldList& fields) { fields("TypeMark", TypeMark)("Content", Content); }
};

struct NoticeDataContainer {
    std::vector<std::optional<NoticeCenterDataBlock>> Datas;

    void Describe(FieldList& fields) { fields("Datas", Datas); }
};

struct NoticeValidity {
    std::int64_t StartTimeStamp = 0;
    std::int64_t EndTimeStamp = 0;

    void Describe(FieldList& fields) { fields("StartTimeStamp", StartTimeStamp)("EndTimeStamp", EndTimeStamp); }
};

struct MailDataBlock : NoticeValidity {
    int MailUid = 0;
    int ItemId = 0;
    int ItemAmount = 0;
    std::string MailContent;
    int FilterType = 0;
    std::vector<std::int64_t> FilterParamArray;

    MailFilterType EnumFilterType() const { return static_cast<MailFilterType>(FilterType); }
    void Describe(FieldList& fields) {
        NoticeValidity::Describe(fields("MailUid", MailUid));
        fields("ItemId", ItemId)("ItemAmount", ItemAmount)("MailContent", MailContent);
        fields("FilterType", FilterType)("FilterParamArray", FilterParamArray);
    }
};

struct NotificationDataBlock : NoticeValidity {
    int NoticeUid = 0;
    std::string NoticeContent;

    void Describe(FieldList& fields) {
        NoticeValidity::Describe(fields("NoticeUid", NoticeUid));
        fields("NoticeContent", NoticeContent);
    }
};

struct BonusCodeBlock : NoticeValidity {
    int BonusCodeUid = 0;
    int ItemId = 0;
    int ItemAmount = 0;
    std::string BonusCodeContent;

    void Describe(FieldList& fields) {
        NoticeValidity::Describe(fields("BonusCodeUid", BonusCodeUid));
        fields("ItemId", ItemId)("ItemAmount", ItemAmount)("BonusCodeContent", BonusCodeContent);
    }
};

struct JsonSerializeHelper {
    // Nothing for an empty or null document, and, after an error line, for one that cannot be read.
    template <class T>
    static std::optional<T> JsonDeserialize(std::string_view jsonString, std::string_view tag = {}) {
        try {
            return jsonString.empty() ? std::nullopt : engine::FromJson<std::optional<T>>(jsonString);
        } catch (const engine::DataError& error) {
            Log::Error("Json反序列化出错! Ex: [{0}] Tag: [{1}]", error, tag.empty() ? "T" : tag);
            return std::nullopt;
        }
    }
};

} // namespace DiroDA
