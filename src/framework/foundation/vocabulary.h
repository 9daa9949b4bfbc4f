// The engine's everyday words, which game code uses without their namespace.
#pragma once

#include "engine/core/arg.h"
#include "engine/core/guard.h"
#include "engine/core/numbers.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace DiroDA {

using engine::Arg;
using engine::Color;
using engine::Component;
using engine::ComponentRegistry;
using engine::EnumName;
using engine::FieldList;
using engine::Format;
using engine::Frames;
using engine::FullTypeName;
using engine::Guard;
using engine::GuardOrder;
using engine::Keep;
using engine::Log;
using engine::Object;
using engine::OrderedMap;
using engine::Quat;
using engine::RectTransform;
using engine::Ref;
using engine::Require;
using engine::RoundToInt;
using engine::SaturatingCast;
using engine::SceneObject;
using engine::Seconds;
using engine::Time;
using engine::ToText;
using engine::ToUnderlying;
using engine::Transform;
using engine::TypeName;
using engine::Vec2;
using engine::Vec3;

} // namespace DiroDA
