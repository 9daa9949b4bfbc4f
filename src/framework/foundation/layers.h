// The game's layers and sorting layers, and the builders of the two kinds of invisible scene object: logic objects,
// which carry the services, and docks, under which pooled objects, effects and avatars hang.
#pragma once

#include "framework/foundation/vocabulary.h"

#include <array>
#include <string>

namespace DiroDA {

// A member's value indexes the tables below; it is not the engine's layer index.
ENGINE_ENUM(EngineLayer, int32_t, LogicLayer, DisplayLayer, UILayer, BattleDisplayLayer, DefaultLayer,
            LocalHostileDmgLayer, LocalHostileAtkLayer, LocalAllyDmgLayer, LocalAllyAtkLayer,
            PhysicSimulationAcrossLayer, PhysicSimulationNormalLayer, WorldBlockLayer, EntityOffSiteLayer,
            LocalGodAtkLayer, Layer_MAX);

// Back to front.
ENGINE_ENUM(EngineSortingLayer, int32_t, SL_BaseBG, SL_BottomBG, SL_EntryLayer, SL_VfxLayer, SL_PlayerLayer,
            SL_TopVfxLayer, SL_FrontBG, SL_StarShowLayer, SL_Max);

class EngineLayerAndTags {
public:
    using EngineLayer = DiroDA::EngineLayer;
    using EngineSortingLayer = DiroDA::EngineSortingLayer;
    static constexpr std::size_t LayerCount = ToUnderlying(EngineLayer::Layer_MAX);
    static constexpr std::size_t SortingLayerCount = ToUnderlying(EngineSortingLayer::SL_Max);

    static const std::array<const char*, LayerCount> EngineLayerName;
    static const std::array<const char*, SortingLayerCount> EngineSortingLayerName;
    static const std::array<std::array<EngineLayer, 2>, 7> PhysicsEnableCollisionLayer;

    // All zero until InitLayerMask has run.
    static inline std::array<int, LayerCount> EngineLayerIndex{};
    static inline std::array<int, LayerCount> EngineLayerMask{};
    static inline std::array<int, SortingLayerCount> EngineSortingLayerID{};
    static inline std::array<int, SortingLayerCount> EngineSortingLayerValue{};

    // Tells the engine the layers, the sorting layers and the colliding pairs. It must have run before a template
    // that names a layer is read; running it again changes nothing.
    static void DefineProjectLayers();
    // Defines the layers, if need be, and fills the four tables.
    static void InitLayerMask();
    static int EngineLayer_UI_LayerMask();
    static void ProcessLogicSceneObjectSetting(Ref<SceneObject> object, const std::string& name);
};

// Every setter ignores an absent object.
class LayerAux {
public:
    static inline const Vec3 LogicObjectPosition{0, -100, 0};

    // A logic object is active, out of the camera's view, on the logic layer, and survives scene loads.
    static Ref<SceneObject> BuildLogicGo(const std::string& goTag);
    static void MarkAsLogicGo(Ref<SceneObject> goInst, const std::string& goTag);

    static void InitLayerMask() { EngineLayerAndTags::InitLayerMask(); }
    static int ObtainLayerIndex(EngineLayer layer);
    static int ObtainLayerMask(EngineLayer layer);
    static int ObtainSortingLayerID(EngineSortingLayer layer);

    static void SetObjLayer(Ref<SceneObject> object, EngineLayer layer, bool recursion = false);
    static void SetObjLayer(Ref<SceneObject> object, int layerIndex);
    // An unknown name changes nothing.
    static void SetObjLayer(Ref<SceneObject> object, std::string_view layerName);
    // Leaves out every subtree whose root has "SceneTemplate_" in its name.
    static void SetUIObjLayer(Ref<SceneObject> object, EngineLayer layer, bool recursion);
};

class GoDockBasalStub {
public:
    // The dock keeps world scale 1 and no world rotation, whatever its parent has.
    static Ref<Transform> BuildDock(const std::string& dockTag, Ref<Transform> dockParent, Vec3 localPos,
                                    bool isActive);
};

} // namespace DiroDA
