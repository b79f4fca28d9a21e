/*
 * Tests the file helpers and digests on real files in a temporary folder that Stores provides.
 * Files are written, read back, listed and partly overwritten, and the digests are compared with
 * known results and with each other.
 */
#include "engine/io/files.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include "engine/io/digests.h"
#include "engine/io/stores.h"

namespace eng {
namespace {

TEST(Files, WriteAndRead) {
  Stores stores;
  const std::string path = stores.folder() + "deep/er/file";
  EXPECT_EQ(readFile(path), std::nullopt);
  EXPECT_EQ(readFile(stores.folder()), std::nullopt);
  // The length is given because a zero byte would otherwise end the string after "a".
  const std::string bytes("a\0\xFF\n", 4);
  ASSERT_TRUE(writeFile(path, "older and longer"));
  // A leftover .new file must not hinder the next write, and the listing below shows that it is
  // gone afterwards.
  ASSERT_TRUE(writeFile(path + ".new", "left by a kill"));
  ASSERT_TRUE(writeFile(path, bytes));
  EXPECT_EQ(readFile(path), bytes);
  EXPECT_EQ(listFolder(stores.folder() + "deep/er"), std::vector<std::string>{"file"});
  // The path is a file by now, so no folder can be made in its place.
  EXPECT_FALSE(writeFile(path + "/below a file", "x"));

  EXPECT_TRUE(writeAt(path, 2, "bcd"));
  // Bytes 0 and 1 stay, "bcd" replaces the last two, and the file grows from 4 to 5 bytes.
  EXPECT_EQ(readFile(path), std::string("a\0bcd", 5));
}

TEST(Files, PlainNames) {
  for (const char* name : {"com", "a.b", "..a", "图"}) EXPECT_TRUE(isPlainName(name)) << name;
  // Dots alone, separators, colons and control characters are refused, while "..a" passes above.
  for (const char* name : {"", ".", "..", "a/b", "a\\b", "c:x", "a\n", "\x7F"})
    EXPECT_FALSE(isPlainName(name)) << name;
}

TEST(Digests, MatchTheirStandards) {
  Stores stores;
  const std::string path = stores.folder() + "file";
  const std::string text(600'000, 'a');  // read in several parts
  ASSERT_TRUE(writeFile(path, text));
  EXPECT_EQ(md5OfFile(path), md5(text));
  EXPECT_EQ(md5OfFile(path + "x"), std::nullopt);
  EXPECT_EQ(md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
  EXPECT_EQ(sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  EXPECT_EQ(base64(hmacSha1("key", "The quick brown fox jumps over the lazy dog")),
            "3nybhbi3iqa8ino29wqQcBydtNk=");
}

TEST(Digests, Base64ThereAndBack) {
  // Lengths of 0, 1, 2 and 4 bytes go through each kind of padding.
  for (const std::string& bytes :
       {std::string(), std::string("\0", 1), std::string("ab"), std::string("abc\xFF")}) {
    EXPECT_EQ(fromBase64(base64(bytes)), bytes);
  }
  EXPECT_EQ(base64("ab"), "YWI=");
  // The first lacks its closing "=", the second has a character outside the alphabet.
  for (const char* wrong : {"YWI", "Y?I="}) EXPECT_EQ(fromBase64(wrong), std::nullopt);
}

}  // namespace
}  // namespace eng
