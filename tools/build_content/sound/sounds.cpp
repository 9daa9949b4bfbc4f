/*
 * Makes the pack's sound files and event banks. Every sound is read first, from all files, and
 * entered in a list with its loop flag; the banks come second, because their events are checked
 * against that list. Audio goes through the build's cache, so a sound is synthesised again only
 * when its inputs change. Each sound and each bank is an attempt of its own.
 */
#include "build_content/sound/sounds.h"

#include "build_content/sound/synthesiser.h"
#include "build_content/source/yaml.h"
#include "engine/audio/sound_bank.h"
#include "engine/core/format.h"

namespace content {
namespace {

using engine::Format;
using engine::SoundBank;
using engine::SoundEvent;
using engine::Value;

// Whether each sound, by its name, is a loop.
using SoundList = std::map<std::string, bool>;

// A copy of every event whose name starts with `of`, under a longer name and with one more sound.
struct Variant {
    // With the prefix `Loud` and `of` set to `Hit`, the event `HitWood` gets a copy named
    // `LoudHitWood`.
    std::string prefix;
    std::string of;
    Value add;

    void Describe(engine::FieldList& fields) { fields("prefix", prefix)("of", of)("add", add); }
};

struct BankSource {
    engine::OrderedMap<std::string, Value> events;
    std::vector<Variant> variants;

    void Describe(engine::FieldList& fields) { fields("events", events)("variants", variants); }
};

Instruments ReadInstruments(const Build& build) {
    Instruments instruments;
    // The file is optional; without it, any track is refused for its unknown instrument.
    if (const auto file = build.SourceFolder() / "sound/instruments.yaml"; std::filesystem::exists(file)) {
        const Value document = ReadYaml(file);
        for (const auto& [name, voices] : document.Members())
            instruments[name] = engine::FromValue<Instrument>(voices, Authored);
    }
    return instruments;
}

void AddSound(Build& build, const std::string& name, const Value& source, const Instruments& instruments,
              SoundList& sounds) {
    const auto score = engine::FromValue<Score>(source, Authored);
    // The name is entered before the tracks are looked at, so a sound that fails further down does
    // not also make every bank that uses it fail.
    if (!sounds.emplace(name, score.loop).second)
        source.Fail(Format("the sound '{0}' is already defined", name));
    // Everything the audio depends on must go in here, or the cache would return an old result.
    // Only the instruments that the tracks name are added, so a change to another one costs
    // nothing.
    std::string inputs = Format("{0} {1} {2}", SynthesiserVersion, engine::SoundSampleRate, engine::ToJson(score));
    for (const Value& track : source.At("tracks").Items()) {
        const auto instrument = instruments.find(track.At("instrument").Text());
        if (instrument == instruments.end())
            track.At("instrument").Fail("no such instrument");
        inputs += engine::ToJson(instrument->second);
    }
    const std::string file = engine::SoundFile(name);
    try {
        // The notes are read inside Synthesise, so mistakes in the notation show up only when the
        // cache has no match. Those errors name just the word; the handler adds the place and the
        // sound.
        build.Write(file, build.Cached(file, inputs, [&] { return EncodeWav(Synthesise(score, instruments)); }));
    } catch (const std::runtime_error& error) {
        throw engine::DataError(Format("{0}: in the sound '{1}': {2}", source.place, name, error.what()));
    }
}

void CheckSounds(const std::vector<std::string>& names, const Value& source, const SoundList& sounds) {
    for (const std::string& name : names)
        if (!sounds.contains(name))
            source.Fail(Format("there is no sound '{0}'", name));
}

SoundEvent ReadEvent(const Value& source, const SoundList& sounds) {
    auto event = engine::FromValue<SoundEvent>(source, Authored);
    CheckSounds(event.play, source, sounds);
    for (const auto& [value, names] : event.cases)
        CheckSounds(names, source, sounds);
    // Whether music loops is decided by its score and not by the event. The lookup cannot miss, as
    // CheckSounds has already passed the name.
    if (event.action == engine::SoundAction::Music) {
        if (event.play.size() != 1)
            source.Fail("a music event plays one sound");
        event.loop = sounds.at(event.play.front());
    }
    return event;
}

SoundBank ReadBank(const std::filesystem::path& file, const SoundList& sounds) {
    const auto source = engine::FromValue<BankSource>(ReadYaml(file), Authored);
    SoundBank bank;
    for (const auto& [name, event] : source.events)
        bank[name] = ReadEvent(event, sounds);
    for (const Variant& variant : source.variants) {
        // `add` is kept as a Value so that an unknown sound is reported at its own place in the
        // file.
        CheckSounds({variant.add.Text()}, variant.add, sounds);
        // Goes over the written events and not the bank, so variants are not made from variants. A
        // name that the bank already holds is left as it is: a written event wins over a variant,
        // and an earlier variant over a later one.
        for (const auto& [name, event] : source.events)
            if (name.starts_with(variant.of) && bank.TryAdd(variant.prefix + name, bank.at(name)))
                bank.at(variant.prefix + name).play.push_back(variant.add.Text());
    }
    return bank;
}

} // namespace

void BuildSounds(Build& build) {
    const Instruments instruments = ReadInstruments(build);
    SoundList sounds;
    for (const auto& file : build.Sources("sound/sounds", ".yaml")) {
        const Value document = ReadYaml(file);
        for (const Value::Member& sound : document.Members())
            build.Attempt([&] { AddSound(build, sound.key, sound.value, instruments, sounds); });
    }
    for (const auto& file : build.Sources("sound/banks", ".yaml")) {
        build.Attempt([&] {
            // The whole bank must be read before its events are entered, so a refused bank leaves
            // none of its names in soundEvents.
            const SoundBank bank = ReadBank(file, sounds);
            for (const auto& [name, event] : bank)
                build.soundEvents.insert(name);
            build.Write(engine::SoundBankFile(file.stem()), engine::ToJson(bank));
        });
    }
}

} // namespace content
