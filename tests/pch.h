// What every test uses, compiled once.
#pragma once
#include <gtest/gtest.h>

#include "src/pch.h"
