/*
 * Registers the project's layers with the engine by name, caches what the engine assigns to them,
 * and uses the cache to put scene objects on layers. InitLayerMask has to run before the lookups
 * by enum value, which the builders of logic objects and docks also go through. Until then each
 * valid layer resolves to index 0 and mask 0, with no error.
 */
#include "framework/foundation/layers.h"

#include "engine/scene/scene.h"

namespace DiroDA {

using engine::Layers;

// Entries stand in the order of EngineLayer, whose value picks the name. The texts can differ from
// the member names: UILayer is "UI" and DefaultLayer is "Default". A new layer goes in the same
// place in both lists; a missing entry would leave a null name at the end.
decltype(EngineLayerAndTags::EngineLayerName) EngineLayerAndTags::EngineLayerName = {"LogicLayer",
                                                                                     "DisplayLayer",
                                                                                     "UI",
                                                                                     "BattleDisplayLayer",
                                                                                     "Default",
                                                                                     "LocalHostileDmgLayer",
                                                                                     "LocalHostileAtkLayer",
                                                                                     "LocalAllyDmgLayer",
                                                                                     "LocalAllyAtkLayer",
                                                                                     "PhysicSimulationAcrossLayer",
                                                                                     "PhysicSimulationNormalLayer",
                                                                                     "WorldBlockLayer",
                                                                                     "EntityOffSiteLayer",
                                                                                     "LocalGodAtkLayer"};

// Registered in this order, which becomes the drawing order, so moving a name changes what covers
// what.
decltype(EngineLayerAndTags::EngineSortingLayerName) EngineLayerAndTags::EngineSortingLayerName = {
    "SL_BaseBG",      "SL_BottomBG",    "SL_EntryLayer", "SL_VfxLayer",
    "SL_PlayerLayer", "SL_TopVfxLayer", "SL_FrontBG",    "SL_StarShowLayer"};

// Each pair is listed once. Pairs are only switched on here, so removing one leaves the engine's
// own setting in force. The header fixes their number.
decltype(EngineLayerAndTags::PhysicsEnableCollisionLayer) EngineLayerAndTags::PhysicsEnableCollisionLayer = {{
    {EngineLayer::WorldBlockLayer, EngineLayer::PhysicSimulationNormalLayer},
    {EngineLayer::WorldBlockLayer, EngineLayer::PhysicSimulationAcrossLayer},
    {EngineLayer::PhysicSimulationNormalLayer, EngineLayer::PhysicSimulationNormalLayer},
    {EngineLayer::LocalAllyAtkLayer, EngineLayer::LocalHostileDmgLayer},
    {EngineLayer::LocalHostileAtkLayer, EngineLayer::LocalAllyDmgLayer},
    {EngineLayer::LocalGodAtkLayer, EngineLayer::LocalHostileDmgLayer},
    {EngineLayer::LocalGodAtkLayer, EngineLayer::LocalAllyDmgLayer},
}};

void EngineLayerAndTags::DefineProjectLayers() {
    for (const char* name : EngineLayerName)
        Layers::Define(name);
    for (const char* name : EngineSortingLayerName)
        Layers::DefineSorting(name);
    // Asks the engine by name rather than reading EngineLayerIndex, which is still all zero when
    // this runs ahead of InitLayerMask.
    const auto indexOf = [](EngineLayer layer) { return Layers::IndexOf(EngineLayerName[ToUnderlying(layer)]); };
    for (const auto& [first, second] : PhysicsEnableCollisionLayer)
        Layers::SetCollision(indexOf(first), indexOf(second), true);
}

void EngineLayerAndTags::InitLayerMask() {
    DefineProjectLayers();
    for (std::size_t i = 0; i < LayerCount; ++i) {
        EngineLayerIndex[i] = Layers::IndexOf(EngineLayerName[i]);
        // A layer at index 5 gets mask 32. The "& 31" keeps the shift within 32 bits, and the
        // unsigned 1 lets index 31 reach the top bit.
        EngineLayerMask[i] = static_cast<int>(1u << (EngineLayerIndex[i] & 31));
    }
    for (std::size_t i = 0; i < SortingLayerCount; ++i) {
        // The engine's id of a sorting layer is its place in the order.
        EngineSortingLayerID[i] = EngineSortingLayerValue[i] = Layers::SortingIdOf(EngineSortingLayerName[i]);
    }
}

int EngineLayerAndTags::EngineLayer_UI_LayerMask() {
    return LayerAux::ObtainLayerMask(EngineLayer::UILayer);
}

void EngineLayerAndTags::ProcessLogicSceneObjectSetting(Ref<SceneObject> object, const std::string& name) {
    LayerAux::MarkAsLogicGo(object, name);
}

Ref<SceneObject> LayerAux::BuildLogicGo(const std::string& goTag) {
    const Ref<SceneObject> object = SceneObject::Create();
    MarkAsLogicGo(object, goTag);
    return object;
}

// Also converts an existing object, whose placement is overwritten. An empty tag keeps the present
// name. Children stay on their own layers, since the layer is set without recursion.
void LayerAux::MarkAsLogicGo(Ref<SceneObject> goInst, const std::string& goTag) {
    if (!goInst)
        return;
    if (!goTag.empty())
        goInst->SetName(goTag);
    goInst->MarkSurvivesSceneLoads();
    Transform& transform = goInst->GetTransform();
    transform.SetPosition(LogicObjectPosition);
    transform.SetLocalScale(Vec3(1));
    transform.SetEulerAngles(Vec3(0));
    goInst->SetStatic(true);
    SetObjLayer(goInst, EngineLayer::LogicLayer);
    goInst->SetActive(true);
}

int LayerAux::ObtainLayerIndex(EngineLayer layer) {
    // Layer_MAX or any other value outside the table throws std::out_of_range.
    return EngineLayerAndTags::EngineLayerIndex.at(ToUnderlying(layer));
}

int LayerAux::ObtainLayerMask(EngineLayer layer) {
    return EngineLayerAndTags::EngineLayerMask.at(ToUnderlying(layer));
}

int LayerAux::ObtainSortingLayerID(EngineSortingLayer layer) {
    return EngineLayerAndTags::EngineSortingLayerID.at(ToUnderlying(layer));
}

void LayerAux::SetObjLayer(Ref<SceneObject> object, EngineLayer layer, bool recursion) {
    // Looked up before the object is tested, so a bad layer value throws even when the object is
    // absent.
    const int index = ObtainLayerIndex(layer);
    if (object && recursion)
        object->Visit([index](SceneObject& each) { each.SetLayer(index); });
    else
        SetObjLayer(object, index);
}

void LayerAux::SetObjLayer(Ref<SceneObject> object, int layerIndex) {
    if (object)
        object->SetLayer(layerIndex);
}

void LayerAux::SetObjLayer(Ref<SceneObject> object, std::string_view layerName) {
    if (const int index = Layers::IndexOf(layerName); !layerName.empty() && index >= 0)
        SetObjLayer(object, index);
}

void LayerAux::SetUIObjLayer(Ref<SceneObject> object, EngineLayer layer, bool recursion) {
    // Tested again at every level of the recursion, which is how a matching child keeps its whole
    // subtree unchanged. The text may stand anywhere in the name.
    if (!object || object->Name().find("SceneTemplate_") != std::string::npos)
        return;
    SetObjLayer(object, layer);
    if (recursion)
        for (SceneObject* child : object->Children())
            SetUIObjLayer(child, layer, true);
}

Ref<Transform> GoDockBasalStub::BuildDock(const std::string& dockTag, Ref<Transform> dockParent, Vec3 localPos,
                                          bool isActive) {
    const Ref<SceneObject> dock = SceneObject::Create(dockTag);
    dock->MarkSurvivesSceneLoads();
    LayerAux::SetObjLayer(dock, EngineLayer::LogicLayer);
    dock->SetActive(isActive);
    // Keeping the world placement makes the engine adjust the local values to the parent: under a
    // parent of scale 2 the dock gets local scale 0.5.
    if (dockParent)
        dock->SetParent(dockParent->Owner(), Keep::WorldPlacement);
    // Has to follow SetParent, which would otherwise rewrite the local position. The offset is in
    // the parent's space, so x = 3 under an unrotated parent of scale 2 lies 6 world units away.
    // Without a parent it is a world position.
    dock->GetTransform().SetLocalPosition(localPos);
    return dock->GetTransform();
}

} // namespace DiroDA
