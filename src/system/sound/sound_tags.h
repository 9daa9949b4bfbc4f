#pragma once

#include <cstdint>

#include "engine/core/records/enum_names.h"

// The game's sounds. Each member between NULL_ and MAX is named exactly as its event in the sound banks.

namespace DiroDA {

ENGINE_ENUM(BattleEventTag, int, NULL_, boss_show, create_sq, match_one, match_three, match_two, monster_show, pet_show,
            sq_link, sq_link_2, sq_slide, warming, battle_show, MAX);
ENGINE_ENUM(HitSoundSuffixTag, int, NULL_, bigblade, blade, punch, slap, throwing, fire, rocket, whip, bigpunch,
            lightning, magic, MAX);
ENGINE_ENUM(MusicEventTag, int, NULL_, MainTitle, Stage_1, StopMusic, Stage_1_Boss, Defeat, Victory, MAX);
ENGINE_ENUM(GeneralUiEventTag, std::int16_t, NULL_, Button_cancel, button_click, Button_confirm, item_select,
            manu_close, manu_open, pet_select, slide, stage_select, start_battle, start_game, Reward, UFO_away, MAX);

ENGINE_ENUM(HitSoundSuffixSltTag, std::int16_t, UseInputString, UseHitSoundSuffixTag);
ENGINE_ENUM(SoundEventSltTag, std::int16_t, Custom, Battle, GeneralUI, Music);

template <class TagT>
constexpr bool NamesSound(TagT tag) {
    return tag > TagT::NULL_ && tag < TagT::MAX;
}

} // namespace DiroDA
