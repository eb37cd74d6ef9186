#pragma once

#include "game/match/skills/zv_skill_table_data.h"
#include "game/ui/framework/zv_popup_base.h"

namespace zorvane {

struct JCharacterData;

// A floating note on one skill of a character, which is named by its id or by its type. It stays unseen for a moment,
// until it has its place, and returns to the pool when it closes or its parent is hidden.
class zvPopupCharSkillTooltip : public zvPopupBase {
    FIELDS(zvPopupCharSkillTooltip, zvPopupBase)
public:
    enum class eAncherType { None, Cetner, LT, T, RT, L, R, LB, B, RB };

    struct InitParams {
        int charId = 0;
        int skillId = 0;  // below 1: the type tells the skill
        int skillLevel = 1;
        eSkillType skillType = eSkillType::NONE;
        engine::Vec3 vecPos;  // in the world
        eAncherType curAncherType = eAncherType::None;
    };
    struct Info : InitParams {
        Row<JCharacterData> charTabelData;
        SkillPtr skillTableData;

        void UpdateData();
        void SetInfo(int inSkillId);
        void SetInfo(eSkillType inSkillType);
    };

    // None when the layout is missing.
    using Shown = engine::Ref<zvPopupCharSkillTooltip>;
    static Shown DoShowTooltip(int charId, int skillId, int skillLevel, const ObjectRef& parent);
    static Shown DoShowPopup(int charId, eSkillType skillType, int skillLevel, const ObjectRef& parent);
    static Shown DoShowPopup(const InitParams& request, const ObjectRef& parent, bool transcend);

    void SetData(const InitParams& request);
    void UpdateViewData();
    void UpdateView() { UpdatePosition(); }
    void UpdatePosition() { SetPosition(info.vecPos, info.curAncherType); }
    void SetPosition(engine::Vec3 position, eAncherType anchor);
    void OnClickClose() override;

    void disabled() override;

    Info info;
    bool isTranscend = false;

private:
    engine::Routine CoAppear();
    void returnToPool();
};

}  // namespace zorvane
