// Texts whose values go in at each '&', and which a shared table can replace by name, for instance with a translation.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "framework/core/containers/double_link.h"

namespace DiroDA {

class ViFomatString;

class ViFomatDictionary {
public:
    using Node = ViDoubleLinkNode2<ViFomatString*>;

    // Texts that already exist show the replacement only after Broadcast.
    void Set(const std::string& oldValue, const std::string& newValue) { _replaceList[oldValue] = newValue; }
    bool TryGet(std::string& value) const;
    void Register(Node& node) { _registerList.PushBack(node); }
    void Broadcast();
    void Clear() { _replaceList.clear(); }

    const std::map<std::string, std::string>& ReplaceList() const { return _replaceList; }
    const ViDoubleLink2<ViFomatString*>& RegisterList() const { return _registerList; }

private:
    std::map<std::string, std::string> _replaceList;
    ViDoubleLink2<ViFomatString*> _registerList;
};

class ViFomatString {
public:
    static constexpr char Sign = '&';
    static ViFomatDictionary& Dictionary();

    explicit ViFomatString(std::string name, bool replace = true);

    const std::string& Name() const { return _name; }
    const std::string& Desc() const { return _desc; }
    operator const std::string&() const { return _desc; }
    const std::vector<std::string>& DescFragmentList() const { return _descFragmentList; }

    void Fomat(bool replace);
    void OnReplace();

    const std::string& Print() const { return _desc; }
    std::string Print(const std::vector<std::string>& values) const { return PrintEx(_descFragmentList, values); }
    template <class... More>
    std::string Print(const std::string& value0, const More&... more) const {
        return PrintEx(_descFragmentList, {value0, std::string(more)...});
    }
    // Fragments and values in turn; whichever list is longer supplies the rest.
    static std::string PrintEx(const std::vector<std::string>& logList, const std::vector<std::string>& valueList);

private:
    void SetDesc(std::string desc);

    std::string _name;
    std::string _desc;
    std::vector<std::string> _descFragmentList;
    ViFomatDictionary::Node _replaceNode{this};
};

} // namespace DiroDA
