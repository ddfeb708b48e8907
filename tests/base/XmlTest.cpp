/*
 * Exercises the XML reader and writer through XmlNode trees. Markup goes through readXml, the tree
 * is queried by name, and toText turns it back into markup that must read as an equal tree. Input
 * without markup gives a node that tests false, while broken markup throws an XmlError whose text
 * begins with file and line.
 */
#include "base/Xml.hpp"

#include <gtest/gtest.h>

using namespace std::string_literals;

namespace {

TEST(Xml, FindsElementsByNameAmongDirectChildren) {
    const XmlNode answer = readXml(R"(<?xml version="1.0"?>
        <Answer code="7" empty="">
            <Item><Name> Oak </Name><Item/></Item> <!-- <Item/> -->
            <Empty/>
            <Item/>
        </Answer>)");
    EXPECT_EQ(answer.name(), "Answer");
    // The Item inside the first Item and the one in the comment do not count, which leaves Item,
    // Empty and Item.
    EXPECT_EQ(answer.children().size(), 3u);
    ASSERT_EQ(answer.children("Item").size(), 2u);
    EXPECT_EQ(answer.children("Item")[1]->line(), 5);
    EXPECT_EQ(answer.child("Item").child("Name").text(), " Oak ");
    EXPECT_EQ(answer.child("Item").child("Name").trimmedText(), "Oak");

    EXPECT_EQ(answer.attribute("code"), "7");
    EXPECT_TRUE(answer.hasAttribute("empty"));
    EXPECT_FALSE(answer.hasAttribute("missing"));
    EXPECT_TRUE(answer.child("Empty"));
    EXPECT_FALSE(answer.child("Name"));
    // A missing child is an empty node that can be asked further, so a chain of lookups needs no
    // check at each step.
    EXPECT_EQ(answer.child("Name").child("deeper").text(), "");
}

TEST(Xml, ReadsTextsAsTheyAreMeant) {
    const struct {
        const char *markup, *text;
    } cases[] {
        {"<a/>", ""},
        {"<a> \n</a>", " \n"},
        {"<a>x<!-- c --> y</a>", "x y"},
        {"<a><!-- c -->x</a>", "x"},
        {"<a><![CDATA[<x>]]> <![CDATA[&amp;]]></a>", "<x> &amp;"},
        {"<a>&lt;&#233;&#x2019;&amp;</a>", "<é’&"},
        {"\uFEFF<a>x\r\ny</a>", "x\ny"},
        {"<a>&unknown;</a>", "&unknown;"},
        {"<a>\n <b c='1'>x</b> \n <!-- c --> \n <b/>\n</a>", "<a><b c=\"1\">x</b><b/></a>"},
        {"<a>x <b>y</b> z</a>", "<a>x <b>y</b> z</a>"}};
    // An element with child elements gives its own markup as text. Blank runs between its children
    // are dropped there, but blanks beside real text stay.
    for (const auto& [markup, text] : cases) EXPECT_EQ(readXml(markup).text(), text) << markup;
}

TEST(Xml, TextWithoutMarkupHasNoElements) {
    for (const char* const text : {"", " \n", "FAIL=no such user", "a > b & c"}) {
        const XmlNode none = readXml(text);
        EXPECT_FALSE(none) << text;
        EXPECT_TRUE(none.children().empty() && none.text().empty() && none.toText().empty()) << text;
    }
}

TEST(Xml, FaultsNameTheirPlace) {
    std::string deep;
    // Nesting this deep has to end in an XmlError instead of exhausting the stack.
    for (int level = 0; level < 100'000; ++level) deep += "<a>";
    for (int level = 0; level < 100'000; ++level) deep += "</a>";
    const struct {
        std::string markup, place;
    } cases[] {
        {"<maps>\n<map>\n</maps>", "maps.xml:3: "},
        {"<maps>\n<map", "maps.xml:2: "},
        {"<", "maps.xml:1: "},
        {"<a/>\n\n<b/>", "maps.xml:3: A second root"},
        {"\n\nx <a/>", "maps.xml:1: Text outside"},
        {"<!-- nothing -->", "maps.xml:1: No element"},
        {"<a>\n\0</a>"s, "maps.xml:2: A zero"},
        {"<!DOCTYPE a [<!ENTITY b SYSTEM 'file:///etc/passwd'>]><a>&b;</a>", "maps.xml:1: Document types"},
        {deep, "maps.xml:1: Elements are nested"}};
    for (const auto& [markup, place] : cases) {
        try {
            readXml(markup, "maps.xml");
            ADD_FAILURE() << markup.substr(0, 100);
        } catch (const XmlError& error) {
            // Just the beginning is compared, so a case may pin the line alone or the wording too.
            EXPECT_EQ(std::string(error.what()).substr(0, place.size()), place) << error.what();
        }
    }
}

TEST(Xml, WhatIsWrittenReadsTheSame) {
    XmlNode record("RewardState");
    record.setAttribute("stateName", "a \"b\"\n<c>&\t'é'");
    record.setAttribute("second", "1");
    // Setting an attribute again replaces its value.
    record.setAttribute("second", "2");
    record.addChild(XmlNode("empty"));
    // Reading turns a carriage return with a line feed into a plain line feed, so the writer has
    // to escape the former for this text to survive.
    record.addChild(XmlNode("text")).setText(" \r\n<&>]]>\x01 ");
    record.addChild(readXml("<mixed>a <b/> c<d>e</d></mixed>").child("b")); // Leaves " c" behind.
    record.addChild(readXml("<mixed>a <b/> c<d>e</d></mixed>"));
    EXPECT_EQ(readXml(record.toText()), record);
    EXPECT_EQ(record.attribute("second"), "2");
    EXPECT_EQ(XmlNode("a").toText(), "<a/>");
    // Equality covers where text stands among the children, not just its content.
    EXPECT_NE(readXml("<a>x<b/></a>"), readXml("<a><b/>x</a>"));
}

} // namespace
