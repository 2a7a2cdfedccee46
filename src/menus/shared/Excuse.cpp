/*
 * Makes the component known together with the two fields that its test reads.
 */
#include "menus/shared/Excuse.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(Excuse, Component) FIELDS(m_from, m_why);
