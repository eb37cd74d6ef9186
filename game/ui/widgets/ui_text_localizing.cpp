/*
 * Puts the table's text and the font for the device's language on a label, once when the component
 * is created and again whenever code sets a key or asks for a refresh.
 */
#include "game/ui/widgets/ui_text_localizing.h"

#include "engine/device/device.h"
#include "engine/widgets/label.h"
#include "game/tables/ui_text.h"

namespace zorvane {

COMPONENT(UIText_localizing)

namespace {

constexpr std::string_view kUsualFont = "NanumSquareEB";
constexpr std::string_view kJapaneseFont = "Kazesawa-Bold";
constexpr std::string_view kChineseFont = "SourceHanSansTC-Bold";

std::string_view fontOfDevice() {
    const engine::Language language = engine::device().profile.language;
    if (language == engine::Language::Japanese) return kJapaneseFont;
    return language == engine::Language::ChineseTraditional ? kChineseFont : kUsualFont;
}

}  // namespace

void UIText_localizing::created() {
    // A label already set in the field wins over the one on this object.
    if (!labelParent) labelParent = object().get<engine::Label>();
    SetLocalizingText();
}

void UIText_localizing::SetLocalizingText(std::string_view TableKey) {
    textTableKey = TableKey;
    SetLocalizingText();
}

void UIText_localizing::SetLocalizingText() {
    if (!labelParent) return engine::logError(object().path() + " has no label to localise");
    // Only these two fonts are swapped, so a label in a special font keeps it. This comes before
    // the key check, so a label without a key still gets its font.
    if (labelParent->font() == kUsualFont || labelParent->font() == kJapaneseFont) labelParent->setFont(fontOfDevice());
    if (textTableKey.empty()) return;
    if (const std::string& text = GetUIText(textTableKey); !text.empty()) labelParent->setText(text);
}

}  // namespace zorvane
