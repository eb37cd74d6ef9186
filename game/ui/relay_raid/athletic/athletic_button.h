#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/tables/row.h"

namespace zorvane {

struct JAthleticData;

// Leads from the lobby to the athletic event, as long as the server says that it runs.
class AthleticButton : public engine::Component {
    FIELDS(AthleticButton, engine::Component, m_Icon, m_NameLb)

public:
    void SetInfo(const Row<JAthleticData>& event);

    engine::Action<> ActUpdate;  // the event is over

private:
    void OnClickAthltic();

    engine::Ref<engine::Sprite> m_Icon;
    engine::Ref<engine::Label> m_NameLb;
    bool isButtonClick = false;
};

}  // namespace zorvane
