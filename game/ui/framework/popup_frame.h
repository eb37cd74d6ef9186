#pragma once

#include "engine/objects/object.h"

namespace zorvane {

// The card that popups lie on. It puts ground, title and close button in their places, whatever its size.
class PopupFrame : public engine::Component {
    FIELDS(PopupFrame, engine::Component, width, height, closes, Ground, m_lblTitle, TitleMark, m_btnClose, Content)
public:
    void setSize(float newWidth, float newHeight);

    void created() override;

private:
    void measure();
    void arrange() const;

    float width = 0;  // 0: as large as the content needs
    float height = 0;
    bool closes = true;  // has a close button
    engine::Ref<engine::Object> Ground, m_lblTitle, TitleMark, m_btnClose, Content;
};

}  // namespace zorvane
