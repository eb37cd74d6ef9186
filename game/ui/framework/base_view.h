#pragma once

#include "engine/objects/object.h"

namespace zorvane {

enum class eViewType { window, popup };

// What the window manager opens and keeps in its list.
class BaseView : public engine::Component {
    FIELDS(BaseView, engine::Component)
public:
    virtual eViewType VIEW_TYPE() const { return eViewType::window; }
    // For screens that lay themselves out around notches and rounded corners.
    virtual void UpdateSafeArea() {}
    // True when the view has answered the back key itself.
    virtual bool OnClickBackButton() { return false; }

protected:
    // Starts the looping particles below the view; everything else is cleared.
    void ActiveEffect(bool isActive);
    // While set, the back key does nothing, for instance until an effect is over. Ends with the view at the latest.
    void DisableEscape(bool disable);
};

}  // namespace zorvane
