#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

struct ReqGMCommand;

// The cheat box: sends a typed command, or a canned series of them, and shows at once what the server made of it.
class CheatManager : public PopupBase {
    FIELDS(CheatManager, PopupBase, Command_ID, btn_Run, btn_Character, btn_Goods, btn_Equipment)
public:
    void Init() override;
    void update() override;

    void CheatKeyRun();
    static void RequestGMCommand(const ReqGMCommand& request);
    void GetAllLegendCharacter() { run(CrtGetCharacter()); }
    void GetAllLegendEquipment() { run(CrtGetEquipment()); }
    void GetAllGoods() { run(CrtGetGoods()); }

private:
    engine::Routine CrtGetCharacter();
    engine::Routine CrtGetEquipment();
    engine::Routine CrtGetGoods();

    engine::Ref<engine::Input> Command_ID;
    engine::Ref<engine::Button> btn_Run, btn_Character, btn_Goods, btn_Equipment;
};

}  // namespace zorvane
