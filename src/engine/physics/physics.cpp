/*
 * Keeps one Entry for each enabled collider and tests the entries pairwise for overlaps that
 * begin. DetectOverlaps first locates every entry, so that shapes and travels belong to the same
 * moment, then has FindContacts gather the new contacts, and reports them last. Contacts name
 * their colliders by Stay, not by position in the list, because a listener may change the list.
 * The pairs in World::touching carry over to the next step, which keeps a lasting overlap from
 * being reported again.
 */
#include "engine/physics/physics.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

#include <box2d/b2_distance.h>

#include <set>

namespace engine::Physics {
namespace {

// More than the slack of Box2D's sweep, or a pair could be met in one frame and overlap only in the next.
constexpr float TouchingDistance = 0.02f;

// Names one stretch of time for which one collider is enabled.
using Stay = uint64_t;
using Pair = std::pair<Stay, Stay>;

struct Entry {
    Stay stay;
    Ref<Collider2D> collider;
    // Not known until the end of the first frame: a pooled object is often enabled first and placed afterwards.
    std::optional<Vec2> lastCenter;
    int layer = 0;
    ColliderShape shape;
    Vec2 travel;
};

struct Contact {
    float when; // as a share of the frame
    Pair pair;
};

struct World {
    // In order of rising stay, since Add appends and Remove keeps the order. A pair thus has its
    // smaller stay first and always gives the same key.
    std::vector<Entry> entries;
    // Zero until the first Add, which takes that as the sign to register the systems.
    Stay lastStay = 0;
    std::set<Pair> touching;
};

World& TheWorld() {
    static World world;
    return world;
}

b2Vec2 ToBox2d(Vec2 vector) {
    return {vector.x, vector.y};
}

// Box2D's proxy keeps a pointer to the corners, not a copy. They have to live beside it, and a
// copied Proxy would point into the old one.
class Proxy {
public:
    explicit Proxy(const ColliderShape& shape) {
        std::ranges::transform(shape.corners, corners_.begin(), ToBox2d);
        proxy_.Set(corners_.data(), shape.cornerCount, shape.radius);
    }
    Proxy(const Proxy&) = delete;

    const b2DistanceProxy& Get() const { return proxy_; }

private:
    std::array<b2Vec2, 4> corners_;
    b2DistanceProxy proxy_;
};

b2Transform Shift(Vec2 by) {
    b2Transform transform;
    transform.SetIdentity();
    transform.p = ToBox2d(by);
    return transform;
}

bool Overlap(const Proxy& first, const Proxy& second, Vec2 secondShift) {
    const b2DistanceInput input{first.Get(), second.Get(), Shift({}), Shift(secondShift), true};
    b2SimplexCache cache{};
    b2DistanceOutput output;
    b2Distance(&output, &cache, &input);
    // The distance already has both radii taken off: with radii of 0.5 and corners 1.01 apart it
    // is 0.01, which counts as touching.
    return output.distance < TouchingDistance;
}

// When the second shape, which has just made this move relative to the first, met it on the way.
std::optional<float> Sweep(const Proxy& first, const Proxy& second, Vec2 move) {
    if (move == Vec2(0))
        return std::nullopt;
    // Box2D's cast reports no hit for shapes that overlap at its start, so that case is answered
    // first.
    if (Overlap(first, second, -move))
        return 0.0f;
    // The shapes stand where the frame ended, so the second is set back by the move and cast
    // forward again.
    const b2ShapeCastInput input{first.Get(), second.Get(), Shift({}), Shift(-move), ToBox2d(move)};
    b2ShapeCastOutput output;
    return b2ShapeCast(&output, &input) ? std::optional(output.lambda) : std::nullopt;
}

void Locate(Entry& entry) {
    entry.layer = entry.collider->Owner().Layer();
    entry.shape = entry.collider->WorldShape();
    // Zero the first time, when there is no earlier centre to measure from.
    entry.travel = entry.shape.center - entry.lastCenter.value_or(entry.shape.center);
    entry.lastCenter = entry.shape.center;
}

std::vector<Contact> FindContacts(World& world) {
    std::vector<Contact> contacts;
    std::set<Pair> touching;
    for (auto first = world.entries.begin(); first != world.entries.end(); ++first) {
        for (auto second = first + 1; second != world.entries.end(); ++second) {
            if (!Layers::Collide(first->layer, second->layer) ||
                !(first->collider->isTrigger || second->collider->isTrigger))
                continue;
            const Pair pair(first->stay, second->stay);
            const Proxy firstShape(first->shape);
            const Proxy secondShape(second->shape);
            const bool overlaps = Overlap(firstShape, secondShape, {});
            if (overlaps)
                touching.insert(pair);
            // Still holds the pairs of the previous step; it is replaced only after the loops.
            if (world.touching.contains(pair))
                continue;
            // If the first went (3, 0) and the second (1, 0), the second is swept by (-2, 0) past
            // a resting first.
            const auto met = Sweep(firstShape, secondShape, second->travel - first->travel);
            // A pair that overlaps without a hit on the way, such as two that did not move, counts
            // as met at the end of the frame.
            if (met || overlaps)
                contacts.push_back({met.value_or(1), pair});
        }
    }
    world.touching = std::move(touching);
    std::ranges::stable_sort(contacts, {}, &Contact::when);
    return contacts;
}

// Null once that stay has ended, even if the same collider has been enabled again under a new one.
Ref<Collider2D> ColliderOf(Stay stay) {
    const auto& entries = TheWorld().entries;
    const auto found = std::ranges::find(entries, stay, &Entry::stay);
    return found != entries.end() ? found->collider : Ref<Collider2D>();
}

void Report(Stay to, Stay about) {
    const Ref<Collider2D> own = ColliderOf(to);
    const Ref<Collider2D> other = ColliderOf(about);
    if (!own || !other || !Layers::Collide(own->Owner().Layer(), other->Owner().Layer()))
        return;
    for (const Ref<Component>& component : own->Owner().GetComponents<Component>())
        if (auto* listener = dynamic_cast<TriggerListener*>(component.Get()))
            Guard([&] { listener->OnTriggerEnter(other); });
}

void DetectOverlaps() {
    // Centres are not updated here either, so a move made while time stands still is swept in the
    // next step.
    if (Time::Delta() == 0)
        return;
    World& world = TheWorld();
    std::ranges::for_each(world.entries, Locate);
    for (const Contact& contact : FindContacts(world)) {
        Report(contact.pair.first, contact.pair.second);
        Report(contact.pair.second, contact.pair.first);
    }
}

void LocateNewcomers() {
    // Entries with a centre are passed over, or the travel they have gathered since the last step
    // would be lost.
    for (Entry& entry : TheWorld().entries)
        if (!entry.lastCenter)
            Locate(entry);
}

} // namespace

void Add(Ref<Collider2D> collider) {
    if (TheWorld().lastStay == 0) {
        FrameLoop::AddSystem(Phase::Routines, DetectOverlaps);
        FrameLoop::AddSystem(Phase::Input, LocateNewcomers);
        FrameLoop::AddSystem(Phase::EndOfFrame, LocateNewcomers);
    }
    TheWorld().entries.push_back({.stay = ++TheWorld().lastStay, .collider = collider});
}

void Remove(const Collider2D& collider) {
    std::erase_if(TheWorld().entries, [&](const Entry& entry) { return entry.collider.Get() == &collider; });
}

} // namespace engine::Physics
