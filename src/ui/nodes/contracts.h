// Which class drives which template, so that the content build can refuse a screen without a template, and a template
// that lacks a node or a control that its class declares.
#pragma once

#include "ui/nodes/tagged_node.h"

namespace DiroDA {

class UiContracts {
public:
    // Screens, tabs and widget handles, each of which has a static TemplateToken().
    template <class... Hosts>
    static void Add() {
        (Add(Hosts::TemplateToken(), []() -> std::shared_ptr<UiNodeHost> { return std::make_shared<Hosts>(); }), ...);
    }

    // One text for each screen, tab or widget in the tree that lacks something.
    static std::vector<std::string> Breaches(const SceneObject& root);
    // One text for each screen and tab that is in none of the trees, and so would fail when the game opens it. A widget
    // may be one that no screen uses.
    static std::vector<std::string> MissingTemplates(const std::vector<const SceneObject*>& roots);

private:
    static void Add(std::string token, std::shared_ptr<UiNodeHost> (*make)());
};

} // namespace DiroDA
