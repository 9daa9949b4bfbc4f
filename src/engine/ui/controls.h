// Every control of the toolkit, for code that looks them up by kind.
#pragma once

#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/scroll_rect.h"
#include "engine/ui/controls/selectable.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/layout.h"
