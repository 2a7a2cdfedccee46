/*
 * Reads marked text into plain text and runs that carry the look of each stretch, and compares
 * them through Shown, which writes the runs as one readable string. What cannot be read as a mark
 * stays in the text. Further tests hide the rest of a line from any cut onwards, escape marks that
 * players type, and feed in broken bytes.
 */
#include <gtest/gtest.h>

#include "engine/draw/text/TextMarks.h"

// Each run as text with its look in front: b, i, the size, the colour.
static std::string Shown(const MarkedText& marked) {
    std::string shown;
    for (const TextRun& run : marked.runs) {
        shown += '[';
        if (run.bold) shown += "b ";
        if (run.italic) shown += "i ";
        if (run.size > 0) shown += std::to_string(static_cast<int>(run.size)) + " ";
        if (run.color && run.color->a == 0) shown += "hidden ";
        if (run.color && run.color->a > 0) {
            char color[12];
            // Bytes has red lowest, so swapping puts it first, as in the marks: #ffe682 prints as
            // ffe682ff. Digits, space and end take 10 of the 12 characters.
            snprintf(color, sizeof color, "%08x ", __builtin_bswap32(run.color->Bytes()));
            shown += color;
        }
        shown += marked.text.substr(run.from, run.to - run.from) + "]";
    }
    return shown;
}

TEST(TextMarks, ReadsWhatItKnowsAndShowsTheRest) {
    // Neighbours of the same look join into one run, marks may close in another order than they
    // opened, and what is unknown, malformed or closes nothing shows as text.
    struct {
        const char* marked;
        const char* shown;
    } cases[] = {
        {"", ""},
        {"plain", "[plain]"},
        {"a <b>b</b> c", "[a ][b b][ c]"},
        {"<b><i>x</i>y</b>", "[b i x][b y]"},
        {"<size=23>big<size=30>bigger</size></size>", "[23 big][30 bigger]"},
        {"<color=#ffe682>5</color>/9", "[ffe682ff 5][/9]"},
        {"<color=#9B9BFF80>x</color>", "[9b9bff80 x]"},
        {"<color=red>x</color><COLOR=\"Yellow\">y</color>", "[ff0000ff x][ffff00ff y]"},
        {"<b><color=red>x</b></color>y", "[b ff0000ff x][y]"},
        {"<b>x</b><b>y</b>", "[b xy]"},
        {"<b>left open", "[b left open]"},
        {"a</b> </color>", "[a</b> </color>]"},
        {"1 < 2 <3 <> << <u>x</u> <b", "[1 < 2 <3 <> << <u>x</u> <b]"},
        {"<color=#12>x <color=nocolor>y <size=-1>z <size=big> <b=1>",
         "[<color=#12>x <color=nocolor>y <size=-1>z <size=big> <b=1>]"},
        {"<<b>x</b>>", "[<][b x][>]"},
    };
    for (const auto& c : cases) EXPECT_EQ(Shown(ReadMarks(c.marked)), c.shown) << c.marked;
}

// At every step the letters before the cut show as in the end, and those behind it are there, unseen.
TEST(TextMarks, TypewriterMayCutAnywhere) {
    const std::string line = "One <color=red>two <b>three</color></b> <size=20>four</size>.";
    const MarkedText whole = ReadMarks(line);
    for (size_t cut = 0; cut <= line.size(); ++cut) {
        // The cut counts bytes of the marked line, so it may fall inside a mark; the text must
        // come out whole even then.
        std::string typed = line.substr(0, cut) + "<color=#482E1700>" + line.substr(cut) + "</color>";
        MarkedText marked = ReadMarks(typed);
        ASSERT_EQ(marked.text, whole.text) << typed;
        size_t last = 0, same = 0;
        for (const TextRun& run : marked.runs) {
            if (run.color && run.color->a == 0) continue;
            // Seen runs must follow one another from 0 without a gap, or hidden letters would
            // stand before seen ones.
            ASSERT_EQ(run.from, static_cast<int>(last)) << "seen behind the cut: " << typed;
            // Next, same moves to the whole text's run that covers this end. Cut at 17, after
            // "tw", the second run ends at 6, so same passes the run ending at 4 and stops at the
            // red one ending at 8.
            last = run.to;
            while (whole.runs[same].to < run.to) ++same;
            EXPECT_TRUE(run.SameLook(whole.runs[same])) << typed;
        }
    }
    EXPECT_EQ(Shown(ReadMarks(line + "<color=#482E1700></color>")), Shown(whole));
    // Hidden wins over the red inside it; otherwise a colour mark behind the cut would bring its
    // letters into sight.
    EXPECT_EQ(Shown(ReadMarks("<color=#482E1700>" + line + "</color>")),
              "[hidden One two ][b hidden three][hidden  ][20 hidden four][hidden .]");
}

TEST(TextMarks, PlayersTextComesOutAsTyped) {
    for (std::string typed : {"<b>me</b>", "<3", "<color=red>", "한국어 <i>", "<<>>"}) {
        EXPECT_EQ(EscapeMarks(typed).size(), typed.size());
        EXPECT_EQ(Shown(ReadMarks("<b>" + EscapeMarks(typed) + "</b>: hi")), "[b " + typed + "][: hi]");
        EXPECT_EQ(ReadPlain(EscapeMarks(typed)).text, typed);
        // Plain reading gives back what was typed, whether it was escaped or not.
        EXPECT_EQ(ReadPlain(typed).text, typed);
    }
}

TEST(TextMarks, SurvivesBrokenInput) {
    // Each stray byte is replaced on its own: the parenthesis after c3 survives, and the
    // unfinished e2 82 gives two replacements.
    EXPECT_EQ(ReadMarks("a\xff\xc3(b\xe2\x82").text, "a\uFFFD\uFFFD(b\uFFFD\uFFFD");
    // The length is given because of the zero byte inside, which becomes a replacement character;
    // the carriage return and the control byte at the end vanish.
    EXPECT_EQ(ReadMarks(std::string_view("a\0b\r\nc\x01", 7)).text, "a\uFFFDb\nc");

    std::string deep, flat(100000, '<');
    for (int i = 0; i < 10000; ++i) deep += "<size=20>";
    EXPECT_EQ(Shown(ReadMarks(deep + "x")), "[20 x]");
    EXPECT_EQ(ReadMarks(flat).text, flat);
}
