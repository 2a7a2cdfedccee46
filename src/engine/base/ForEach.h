#pragma once
// FOR_EACH(M, a, b, c) becomes M(a) M(b) M(c). It serves the macros that describe classes, with up to
// 256 entries.
#define FOR_EACH(macro, ...) __VA_OPT__(FOR_EACH_SCAN(FOR_EACH_STEP(macro, __VA_ARGS__)))
#define FOR_EACH_STEP(macro, first, ...) \
    macro(first) __VA_OPT__(FOR_EACH_AGAIN FOR_EACH_PARENS(macro, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_STEP
#define FOR_EACH_PARENS ()
#define FOR_EACH_SCAN(...) FOR_EACH_SCAN3(FOR_EACH_SCAN3(FOR_EACH_SCAN3(FOR_EACH_SCAN3(__VA_ARGS__))))
#define FOR_EACH_SCAN3(...) FOR_EACH_SCAN2(FOR_EACH_SCAN2(FOR_EACH_SCAN2(FOR_EACH_SCAN2(__VA_ARGS__))))
#define FOR_EACH_SCAN2(...) FOR_EACH_SCAN1(FOR_EACH_SCAN1(FOR_EACH_SCAN1(FOR_EACH_SCAN1(__VA_ARGS__))))
#define FOR_EACH_SCAN1(...) FOR_EACH_SCAN0(FOR_EACH_SCAN0(FOR_EACH_SCAN0(FOR_EACH_SCAN0(__VA_ARGS__))))
#define FOR_EACH_SCAN0(...) __VA_ARGS__
