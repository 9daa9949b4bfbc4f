/*
 * Keeps a text's shown form and its fragments in step with a replacement table that the texts
 * share. A registered text looks itself up at once and again at each Broadcast.
 */
#include "framework/dormant/text/format_string.h"

#include "engine/core/text.h"

#include <algorithm>

namespace DiroDA {

bool ViFomatDictionary::TryGet(std::string& value) const {
    const auto found = _replaceList.find(value);
    // A miss leaves `value` untouched, so OnReplace falls back to the name.
    if (found == _replaceList.end())
        return false;
    value = found->second;
    return true;
}

void ViFomatDictionary::Broadcast() {
    _registerList.ForEach([](Node& node) { node.Data->OnReplace(); });
}

ViFomatDictionary& ViFomatString::Dictionary() {
    static ViFomatDictionary dictionary;
    return dictionary;
}

ViFomatString::ViFomatString(std::string name, bool replace) : _name(std::move(name)) {
    Fomat(replace);
}

void ViFomatString::Fomat(bool replace) {
    if (replace) {
        Dictionary().Register(_replaceNode);
        OnReplace();
    } else {
        SetDesc(_name);
    }
}

void ViFomatString::OnReplace() {
    // Starts from the name, not the current text, because the name is the table's key; a second
    // Broadcast can thus find a newer replacement.
    std::string desc = _name;
    Dictionary().TryGet(desc);
    SetDesc(std::move(desc));
}

void ViFomatString::SetDesc(std::string desc) {
    _desc = std::move(desc);
    _descFragmentList = engine::Split(_desc, Sign);
}

std::string ViFomatString::PrintEx(const std::vector<std::string>& logList, const std::vector<std::string>& valueList) {
    std::string text;
    // "HP " and " of " with "3" and "10" give "HP 3 of 10".
    for (std::size_t i = 0; i < std::max(logList.size(), valueList.size()); ++i) {
        if (i < logList.size())
            text += logList[i];
        if (i < valueList.size())
            text += valueList[i];
    }
    return text;
}

} // namespace DiroDA
