/*
 * Asks before one character is given up for pieces: SetData keeps the character and the follow-up,
 * Yes sends the request, and the reply either passes the changed stacks on or just closes the
 * popup.
 */
#include "game/ui/equipment/bag/popup_extract.h"

#include "game/account/models/user_character_info.h"
#include "game/net/requests/character_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/characters/refusals.h"

namespace zorvane {

COMPONENT(PopupExtractFilterSelect)
COMPONENT(PopupExtractMessage)

void PopupExtractMessage::Init() {
    PopupBase::Init();
    onClick(m_BtnYes, this, &PopupExtractMessage::OnClickExtract);
    onClick(m_BtnNo, this, &PopupBase::OnClickClose);
}

void PopupExtractMessage::SetData(UserCharacterPtr characterInfo, Extracted actionYes) {
    m_CharacterInfo = std::move(characterInfo);
    m_actionYes = std::move(actionYes);
    if (!m_CharacterInfo) return;
    // An empty warning leaves the label's text as it is.
    if (const std::string warning = lossWarning({m_CharacterInfo}); !warning.empty()) setText(m_LbSubDesc, warning);
}

void PopupExtractMessage::OnClickExtract() {
    if (!m_CharacterInfo) return;
    // Null stacks stand for a refusal: the popup then closes and m_actionYes is not run.
    const auto answered = [this](const std::vector<UserSubItem>* stacks) {
        stacks ? Answer(engine::Action<>([&] { m_actionYes(*stacks); })) : OnClickClose();
    };
    testPhotonServer::RequestCharacterExtract(m_CharacterInfo->Sn, engine::bound(this, answered));
}

}  // namespace zorvane
