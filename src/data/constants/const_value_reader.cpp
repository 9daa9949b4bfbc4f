/*
 * Parses an XML file and registers its named constants. The file overload hands the Root element
 * to the other one, which walks a table that pairs each entry tag with a loader; the loader turns
 * the element text into a typed value and adds it to the registry of that type.
 */
#include "data/constants/const_value_reader.h"

#include <pugixml.hpp>

#include "data/constants/const_value_holder.h"
#include "data/constants/string_serialize.h"

namespace DiroDA {
namespace {

// An element has no value of its own in pugixml, its text sits in child nodes. The recursion joins
// them in document order, so <Value>a<b>c</b></Value> gives "ac".
std::string InnerText(const pugi::xml_node& node) {
    std::string text = node.value();
    for (const pugi::xml_node& child : node.children())
        text += InnerText(child);
    return text;
}

template <class T>
T ReadValue(const pugi::xml_node& node) {
    // Strings are kept as written, without trimming, while flags and numbers go through the parser
    // and may throw.
    if constexpr (std::is_same_v<T, std::string>) {
        return InnerText(node);
    } else {
        T value{};
        ViStringSerialize::Read(InnerText(node), value);
        return value;
    }
}

template <class T>
void LoadSingle(const pugi::xml_node& entry) {
    const pugi::xml_node name = entry.child("Name");
    const pugi::xml_node value = entry.child("Value");
    // A single entry without Name or Value is skipped silently, whereas a list entry without Name
    // throws.
    if (name && value)
        ViConstValueList<T>::AddValue(InnerText(name), ReadValue<T>(value));
}

template <class T>
void LoadList(const pugi::xml_node& entry) {
    const auto elements = entry.children("Value");
    auto values = std::make_shared<std::vector<T>>();
    values->reserve(static_cast<std::size_t>(std::distance(elements.begin(), elements.end())));
    // An entry with no Value elements registers an empty list, not a null one.
    for (const pugi::xml_node& element : elements)
        values->push_back(ReadValue<T>(element));
    const pugi::xml_node name = entry.child("Name");
    if (!name)
        throw std::runtime_error(std::string("A ") + entry.name() + " entry has no Name");
    ViConstValueList<ViSharedList<T>>::AddValue(InnerText(name), values);
}

struct EntryKind {
    const char* tag;
    void (*load)(const pugi::xml_node&);

    void LoadChildrenOf(const pugi::xml_node& node) const {
        for (const pugi::xml_node& entry : node.children(tag))
            load(entry);
    }
};

constexpr EntryKind EntryKinds[] = {
    {"BoolData", LoadSingle<bool>},          {"BoolListData", LoadList<bool>},
    {"Int32Data", LoadSingle<int>},          {"Int32ListData", LoadList<int>},
    {"FloatData", LoadSingle<float>},        {"FloatListData", LoadList<float>},
    {"StringData", LoadSingle<std::string>}, {"StringListData", LoadList<std::string>},
};

} // namespace

void ViConstValueReader::Load(const std::string& fileName) {
    pugi::xml_document document;
    if (const pugi::xml_parse_result result = document.load_file(fileName.c_str()); !result)
        throw std::runtime_error(fileName + ": " + result.description());
    // A missing Root gives a null node, which the other overload refuses.
    Load(document.child("Root"));
}

void ViConstValueReader::Load(const pugi::xml_node& root) {
    if (!root)
        throw std::runtime_error("The const-value document has no Root element");
    // Within one kind the direct entries are read before the grouped ones. As the last
    // registration wins, a grouped entry replaces a direct one of the same name.
    for (const EntryKind& kind : EntryKinds) {
        kind.LoadChildrenOf(root);
        for (const pugi::xml_node& group : root.children())
            kind.LoadChildrenOf(group);
    }
}

} // namespace DiroDA
