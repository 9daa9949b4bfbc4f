// `campaign DAYS`: a new player who never pays and watches no advert follows the quests through every stage. He
// upgrades only what a quest asks for until he loses, then spends what he has, and sleeps when that is not enough.
// `campaign-with-offers DAYS`: the same player, but he takes every free offer as soon as it is made and spends it.
#include "data/rows/economy/quest_data.h"
#include "data/rows/stage_data.h"
#include "engine/core/time.h"
#include "player/data/local_player_property_data_widget.h"
#include "playtest/campaign/errands.h"

namespace playtest {
namespace {

using namespace DiroDA;

constexpr int TeamSize = 4;
// So that what there is goes round.
constexpr int LevelsAtATime = 3;
constexpr int DrawsAtATime = 5;
constexpr int SecondsPerDay = 24 * 60 * 60;
// By this stage no heap of gifts may do the playing for him.
constexpr std::string_view StageThatNeedsTaps = "1-5";

enum class Offers { Few, All };

LocalPlayerPropertyData& Player() {
    return LocalPlayerPropertyDataWidget::RequireProperty();
}

std::string NextStage() {
    const CombatStageData& stage = *Player().NextPushStage.Value;
    return Format("{0}-{1}", stage.StageMainTag, stage.StageSubTag);
}

bool IsAtTheLastStage() {
    const CombatStageData& next = *Player().NextPushStage.Value;
    const StageData* stage = StageData::Jump(next.StageMainTag, next.StageSubTag, next.StageDifficultyTag);
    return StageData::Next(stage) == stage;
}

template <class RecordT>
int HighestLevel(const std::vector<RecordT>& owned) {
    return owned.empty() ? 0 : std::ranges::max(owned, {}, &RecordT::Level).Level;
}

class Campaign {
public:
    Campaign(const Commands& commands, Driver& driver, Offers offers, int mostDays)
        : commands_(commands), driver_(driver), errands_(commands, driver), offers_(offers), mostDays_(mostDays) {}

    void Play() {
        Print("| Stage | Day | Minutes played | Losses | Seconds | Attack | HP | Best pet | Best gear |\n"
              "|---|--:|--:|--:|--:|--:|--:|--:|--:|");
        StartTheDay();
        while (Quest() || !lastStageWon_)
            if (!errands_.ClaimQuest() && !WorkOnQuest() && !PushOn())
                Sleep();
        const TapCount taps = errands_.Taps();
        Print(Format("\nMinutes: {0}. Days: {1}. Taps on blocks: {2}, of which lost: {3}.", Minutes(), day_, taps.made,
                     taps.lost));
    }

private:
    static const TempQuest* Quest() { return TempQuest::GetData(Player().Quest.Value->QuestId); }

    int64_t Minutes() const { return (Time::FrameCount() - framesWatched_) / Driver::FramesPerSecond / 60; }

    void StartTheDay() {
        errands_.CollectTheDay();
        if (offers_ == Offers::All) {
            errands_.TakeEveryOffer();
            Train();
        }
    }

    // False when the quest cannot be brought nearer now, or asks for a stage.
    bool WorkOnQuest() {
        switch (Quest() ? Quest()->EnumType() : QuestType::MainStage) {
        case QuestType::MainStage:
        case QuestType::PeekHelp:
            return false;
        case QuestType::AtkUpgrade:
            return errands_.RaiseHero("Atk", 1);
        case QuestType::HpUpgrade:
            return errands_.RaiseHero("HP", 1);
        case QuestType::PetGacha:
            return errands_.SummonPets(1);
        case QuestType::EquipGacha:
            return errands_.SummonGear(1);
        case QuestType::PetEnchant:
            return errands_.RaisePets(1, 1) || errands_.SummonPets(1);
        case QuestType::EquipEnchant:
            return errands_.RaiseGear(1, 1) || errands_.SummonGear(1);
        case QuestType::ConfigEquip:
            return WearGear();
        case QuestType::UpgradeUfo:
            return errands_.RaiseExpedition();
        case QuestType::GoldDungeon:
            return errands_.ClearGoldDungeon();
        }
        return false;
    }

    bool WearGear() {
        errands_.FieldTheRarest();
        if (!errands_.ClaimQuest())
            throw Failure(Format("quest {0} is a dead end", Quest()->Key));
        return true;
    }

    // A check on the tables rather than a part of his play, so its time is not counted.
    void LoseWithoutTaps() {
        Train();
        const auto firstFrame = Time::FrameCount();
        if (errands_.WatchNextStage().won)
            throw Failure(Format("he wins stage {0} without a tap", StageThatNeedsTaps));
        framesWatched_ += Time::FrameCount() - firstFrame;
    }

    // Fights, and trains after a loss. False when there is nothing left to try today.
    bool PushOn() {
        if (lastStageWon_)
            return errands_.ClearGoldDungeon();
        const std::string stage = NextStage();
        if (offers_ == Offers::All && stage == StageThatNeedsTaps)
            LoseWithoutTaps();
        const Errands::Outcome outcome = errands_.FightNextStage();
        if (!outcome.won) {
            ++losses_;
            return Train() || (errands_.ClearGoldDungeon() && Train());
        }
        lastStageWon_ = NextStage() == stage;
        if (lastStageWon_ && !IsAtTheLastStage())
            throw Failure(Format("winning stage {0} does not lead to the next", stage));
        const PlayerBattlePropertyData& hero = *Player().BattleProperty.Value;
        Print(Format("| {0} | {1} | {2} | {3} | {4:0} | {5} | {6} | {7} | {8} |", stage, day_, Minutes(),
                     std::exchange(losses_, 0), outcome.seconds, hero.AtkLevel, hero.HpLevel,
                     HighestLevel(Player().OwnPets.Value), HighestLevel(Player().PlayerEquipmentSet.Value)));
        return true;
    }

    bool Train() {
        const std::string before = StoredDocument();
        while (errands_.SummonPets(DrawsAtATime) | errands_.SummonGear(DrawsAtATime)) {
        }
        errands_.FieldTheRarest();
        while (errands_.RaiseHero("Atk", LevelsAtATime) | errands_.RaiseHero("HP", LevelsAtATime)) {
        }
        while (errands_.RaisePets(TeamSize, LevelsAtATime) | errands_.RaiseGear(TeamSize, LevelsAtATime)) {
        }
        return StoredDocument() != before;
    }

    void Sleep() {
        if (++day_ > mostDays_)
            throw Failure(Format("he is still at stage {0} and quest {1}", NextStage(), Player().Quest.Value->QuestId));
        errands_.SendExpedition();
        commands_.Run(driver_, {"seconds 3", Format("clock +{0}", SecondsPerDay), "seconds 3", "wait-idle"});
        StartTheDay();
    }

    const Commands& commands_;
    Driver& driver_;
    Errands errands_;
    Offers offers_;
    int mostDays_;
    int64_t framesWatched_ = 0;
    int day_ = 1;
    int losses_ = 0;
    bool lastStageWon_ = false;
};

} // namespace

void AddCampaignCommands(Commands& commands) {
    const auto add = [&commands](std::string usage, Offers offers) {
        commands.Add(std::move(usage), [&commands, offers](Driver& driver, Arguments& words) {
            Campaign(commands, driver, offers, words.Count()).Play();
        });
    };
    add("campaign DAYS", Offers::Few);
    add("campaign-with-offers DAYS", Offers::All);
}

} // namespace playtest
