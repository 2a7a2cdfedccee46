#pragma once
#include <string>

#include "engine/objects/Component.h"

/// Tells the check of a screen that what it would find on this element, and below it, is meant:
///
///     <Excuse from="covered" why="The lock lies over it until the mode is open."/>
///
/// `from` names the kinds of faults as the check's lines do; without it, all of them.
class Excuse : public Component {
public:
    bool Covers(std::string_view fault) const {
        return !m_why.empty() && (m_from.empty() || m_from.find(fault) != m_from.npos);
    }

protected:
    std::string m_from, m_why;
};
