/*
 * Runs a sample screen: a long list on few rows, a chosen player's name and picture, and a ball
 * thrown by slider power. Scrolling calls ShowRows(), which moves and refills rows; a click copies
 * a row's content to the detail widgets. ShowRows() must run before the first Choose(), which
 * reads the row's labels.
 */
#include "game/devtools/popup_sample.h"

#include "engine/base/format.h"
#include "engine/motion/tween.h"

namespace zorvane {

COMPONENT(Popup_Sample)

using namespace engine;

constexpr std::array kNames{"김민호", "佐藤 翔",   "陳志明", "Ella Reed", "이서연", "高橋 葵",
                            "林美玲", "Tom Brook", "박지훈", "中村 蓮",   "黃建宏", "Nora Finch",
                            "최유나", "小林 湊",   "張雅婷", "Leo Marsh", "정하은"};
constexpr int kPlayers = 1000;
constexpr int kRows = 8;  // as many as can be in sight
constexpr float kPitch = 84;

void Popup_Sample::started() {
    for (int i = 0; i < kRows; ++i) {
        // The model serves as the first row, and the copies join it under the same parent.
        m_Rows.push_back(i == 0 ? m_Row : world().copy(*m_Row, m_Row->parent()));
        onClick(m_Rows[i]->get<Button>(), this, [this, row = m_Rows[i]] { Choose(*row); });
    }
    m_List->panel()->clipMoved.connect(this, [this] { ShowRows(); });
    ShowRows();
    Choose(*m_Row);
    OnPower();
}

// Player i is always shown by row i modulo the number of rows, so that each row is filled only when it comes into
// sight.
void Popup_Sample::ShowRows() {
    // An offset of -420 gives player 5 as the first. The upper limit of 992 keeps the last row at
    // player 999.
    const int first = std::clamp(static_cast<int>(-m_List->panel()->clipOffset().y / kPitch), 0, kPlayers - kRows);
    for (int i = first; i < first + kRows; ++i) {
        Object& row = *m_Rows[i % kRows];
        // The row's name records which player it shows. Going from first player 5 to 6 refills one
        // row, which changes from player 5 to 13.
        if (row.name() == std::to_string(i)) continue;
        row.setName(std::to_string(i));
        row.setPosition({0, -kPitch * static_cast<float>(i), 0});
        setText(row.find("Name")->get<Label>(), kNames[i % kNames.size()]);
        setText(row.find("Number")->get<Label>(), format("No. {0:N0}", i + 1));
        setSprite(row.find("Portrait")->get<Sprite>(), format("player_{0}", i));
    }
}

void Popup_Sample::Choose(const Object& row) {
    setText(m_Name, row.find("Name")->get<Label>()->text());
    setSprite(m_Portrait, row.find("Portrait")->get<Sprite>()->name());
}

void Popup_Sample::OnName() { setText(m_Shirt, m_Name->value()); }

void Popup_Sample::OnPower() { setText(m_PowerLabel, format("{0:N0} %", m_Power->value() * 100)); }

void Popup_Sample::OnClickThrow() {
    stopTweens(m_Ball);
    // Half power gives a peak of 65 on the way out and 32.5 on the way back.
    const float height = 20 + 90 * m_Power->value();
    moveAlong(m_Ball, {{-210, 0, 0}, {0, height, 0}, {170, 0, 0}, {0, height / 2, 0}, {-210, 0, 0}}, {.time = 1.2f});
}

void Popup_Sample::OnClickClose() { object().destroy(); }

}  // namespace zorvane
