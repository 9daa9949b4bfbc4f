/*
 * The SetItem overloads all end in the one that takes text, which fills amount, rank and icon and
 * then shows the cell. The icon goes to three holders and SetShowedItemType picks the visible one,
 * so those two calls may come in either order.
 */
#include "widgets/items/item_sample_handle.h"

namespace DiroDA {
namespace {

constexpr int LowestRankWithEffect = 5;

} // namespace

template <class T>
void OCX_ItemSample_Handle<T>::SetItem(int rank, int amount, SpritePtr icon) {
    SetItem(rank, GenNumberText(amount), std::move(icon));
}

template <class T>
void OCX_ItemSample_Handle<T>::SetItem(int rank, std::string amount, SpritePtr icon) {
    SetAmount(std::move(amount));
    SetRank(rank);
    SetIcon(std::move(icon));
    // Comes last, so the cell appears with its new content.
    this->SetRootActive(true);
}

template <class T>
void OCX_ItemSample_Handle<T>::SetItem(int rank, int amount, SpritePtr icon, T itemTag) {
    this->SetItemTag(std::move(itemTag));
    SetItem(rank, amount, std::move(icon));
}

template <class T>
void OCX_ItemSample_Handle<T>::SetAmount(int amount) {
    SetAmount(GenNumberText(amount));
}

template <class T>
void OCX_ItemSample_Handle<T>::SetAmount(std::string amount) {
    WidgetCtl_Amount.SetText(std::move(amount));
}

template <class T>
void OCX_ItemSample_Handle<T>::SetRank(int rank) {
    // The row counts from 0: rank 1 is frame 0, and rank 0 gives -1, which has no frame.
    rankFrames_.ShowOnly(rank - 1);
    WidgetCtl_CachaShow_FX_3.SetActive(rank >= LowestRankWithEffect);
}

template <class T>
void OCX_ItemSample_Handle<T>::SetIcon(SpritePtr icon) {
    // The sprite is copied and not moved, since each holder needs it.
    for (TaggedNode* holder : {&WidgetCtl_ItemIcon, &WidgetCtl_PetIcon, &WidgetCtl_WeaponIcon})
        holder->SetSprite(icon);
}

template <class T>
void OCX_ItemSample_Handle<T>::SetShowedItemType(ShowedItemType itemType) {
    WidgetCtl_PetIcon.SetActive(itemType == ShowedItemType::Pet);
    WidgetCtl_ItemIcon.SetActive(itemType == ShowedItemType::Item);
    WidgetCtl_WeaponIcon.SetActive(itemType == ShowedItemType::Equip);
}

template <class T>
void OCX_ItemSample_Handle<T>::SetSlimbingIndex(int idx) {
    // A negative index becomes 0, the first place among the siblings.
    if (const auto cell = this->ROOT_Go())
        cell->SetSiblingIndex(std::max(idx, 0));
}

// The member templates are defined in this source file, so another T needs its own instantiation
// here.
template class OCX_ItemSample_Handle<int>;
template class OCX_ItemSample_Handle<ItemIdAndAmount>;

} // namespace DiroDA
