#include "widgets/dormant/item_ui_view.h"

#include "data/rows/economy/currency_data.h"

namespace DiroDA {

void ItemUIView::SetInfo(int itemId, int amount) {
    ServiceWidget = SpriteAtlasDepositWidget::AcquireDepositWidget(Owner());
    SetAmount(amount);
    if (const ItemData* item = ItemData::GetData(itemId)) {
        SetBg(ServiceWidget->TryObtainSprite(QueryBg(item->ItemRarity)));
        SetIcon(ServiceWidget->TryObtainSprite(item->ItemIcon));
    }
}

void ItemUIView::SetInfo(int amount, engine::SpritePtr icon, engine::SpritePtr bg) {
    SetAmount(amount);
    SetIcon(std::move(icon));
    SetBg(std::move(bg));
}

void ItemUIView::SetAmount(int amount) {
    if (AmountText)
        AmountText->text = std::to_string(amount);
}

void ItemUIView::SetIcon(engine::SpritePtr iconSprite) {
    if (Icon)
        Icon->sprite = std::move(iconSprite);
}

void ItemUIView::SetBg(engine::SpritePtr bgSprite) {
    if (Bg)
        Bg->sprite = std::move(bgSprite);
}

void ItemUIView::Describe(FieldList& fields) {
    fields("Bg", Bg);
    fields("Icon", Icon);
    fields("AmountText", AmountText);
}

} // namespace DiroDA
