/*
 * Tests that the style names are documented and that misspelt shapes are explained.
 */
#include "engine/look/theme.h"

#include <gtest/gtest.h>

#include "engine/io/files.h"

namespace eng {
namespace {

TEST(Theme, DesignersFindEveryShapeInTheDocumentation) {
  // A document that can't be read counts as empty, so each name then fails.
  const std::string document = readFile("docs/look.md").value_or("");
  for (const std::string& name : styleNames()) {
    if (name.find(" quality ") != std::string::npos) continue;  // listed as a range
    // With its backquotes, a name can't pass as part of a longer one.
    EXPECT_NE(document.find('`' + name + '`'), std::string::npos) << name;
  }
}

TEST(Theme, ContentIsToldOfWrongNames) {
  for (const char* right : {"", "panel", "cell quality 4", "tile gear", "tile 3A6FB0"}) {
    EXPECT_EQ(mistakeInShape(right), "") << right;
  }
  EXPECT_EQ(mistakeInShape("button primry"),
            "there is no shape \"button primry\" (did you mean \"button primary\"?)");
  EXPECT_NE(mistakeInShape("tile geer"), "");
}

}  // namespace
}  // namespace eng
