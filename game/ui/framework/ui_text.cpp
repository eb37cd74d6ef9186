#include "game/tables/ui_text.h"
#include "engine/widgets/input.h"
#include "engine/widgets/label.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

// Lets a layout name a text of the tables: `"UIText": {"key": "Commodity_Button_Confirm"}`. It becomes the
// placeholder of an input on its object, or else the text of the first label on or below it. Code may replace it.
class UIText : public engine::Component {
    FIELDS(UIText, engine::Component, key)
public:
    void created() override { show(tables().GetUIText(key)); }
    // The log-in scene stands before its texts are loaded.
    void started() override {
        if (!m_isShown) show(GetUIText(key));
    }

private:
    void show(const std::string& text) {
        m_isShown = !text.empty();
        if (const auto input = object().get<engine::Input>()) return input->setPlaceholder(text);
        setText(object().getBelow<engine::Label>(), text);
    }

    std::string key;
    bool m_isShown = false;
};
COMPONENT(UIText)

}  // namespace zorvane
