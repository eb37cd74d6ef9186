#pragma once

#include <set>
#include <string>
#include <vector>

namespace zorvane {

// The classes of the windows and popups that show, covered ones too.
std::set<std::string> screensInSight();

// Sees what a player would, from the touch whose reply is spoiled on.
class Witness {
public:
    void noteTouch() { m_screensBefore = screensInSight(); }
    // What is said at this moment is about something else.
    void begin();
    // Once a frame.
    void look();

    bool hasHeard() const { return !m_heard.empty(); }
    // A screen shows that was not there before the touch.
    bool hasMoved() const { return m_hasMoved; }
    // The toasts and messages since the beginning, each in quotes.
    std::string heard() const;

private:
    std::set<std::string> m_screensBefore;
    std::vector<std::string> m_showing, m_heard;
    bool m_hasMoved = false;
};

}  // namespace zorvane
