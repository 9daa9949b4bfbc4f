// The component on a text node that shows the text of a key, of a list of keys and strings, or of a plain string, on
// its rich label and on any additional ones.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace engine {
class RichLabel;
}

namespace DiroDA {

class UiTextKey : public Component {
public:
    // Shown on start, unless that is switched off or code has set a text before.
    int32_t TextKey = 0;
    bool DisableAutoSetTextOnStart = false;
    // In a template it defaults to the label on the same node.
    Ref<engine::RichLabel> UiTextCtl;
    std::vector<Ref<engine::RichLabel>> AdditionTextCtl;

    const std::optional<std::string>& TextVal() const { return text_; }
    const std::vector<Arg>& TextArgSet() const { return args_; }

    void SetText(std::string text);
    // An empty list shows the held one again.
    void SetTextArgs(std::vector<Arg> args);
    // Holds the list without showing it.
    void SetTextArgSet(std::vector<Arg> args);
    void GenTextFromArgSet();
    void SetTextToCtl();
    // Of the main label only.
    void SetTextColor(Color color);

    void Describe(FieldList& fields) override;
    void OnTemplateRead() override;
    void OnStart() override;

private:
    std::optional<std::string> text_;
    std::vector<Arg> args_;
};

} // namespace DiroDA
