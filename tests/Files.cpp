/*
 * Settings, pictures and text files are tried here, largely on real files. The fixture gives each
 * test a folder of its own name under the temporary directory and removes it beforehand, so
 * nothing from an earlier run counts.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>
#include <vector>

#include "App/Album.h"
#include "App/Games.h"
#include "App/TableScript.h"
#include "Engine/World.h"
#include "Engine/putFile.h"

namespace tables {

namespace {

namespace fs = std::filesystem;

// A new folder for one test.
class Files : public testing::Test {
  protected:
    Files() { fs::remove_all(folder); }

    static std::string read(const fs::path& file) {
        std::ifstream text(file);
        return {std::istreambuf_iterator(text), {}};
    }

    const fs::path folder =
        fs::path(testing::TempDir()) / testing::UnitTest::GetInstance()->current_test_info()->name();
};

TEST_F(Files, ARefusedWriteLeavesTheOldFile) {
    putFile(folder / "kept", "old");
    // putFile needs the name with .new before it replaces the old file, so a folder of that name
    // makes it fail while the old file is whole.
    fs::create_directory(folder / "kept.new");  // in the way
    EXPECT_THROW(putFile(folder / "kept", "new"), std::runtime_error);
    EXPECT_EQ(read(folder / "kept"), "old");
}

TEST_F(Files, SettingsSurviveABadLineAndTellWhatIsLost) {
    // A line whose value is no number is dropped, and the next save leaves it out. 1234567 must
    // keep all its digits and not be rounded to six.
    putFile(folder / "settings", "Music 0.5\nSound loud\nTable 1234567\n");
    World world;
    std::vector<std::string> said;
    world.output.listen([&said](const Event& event) { said.push_back(event.what); });
    world.preferences.keepIn(folder / "settings");
    world.preferences.SetFloat("Music", 0.25);
    EXPECT_EQ(read(folder / "settings"), "Music 0.25\nTable 1234567\n");
    EXPECT_TRUE(said.empty());
    fs::create_directory(folder / "settings.new");
    world.preferences.SetFloat("Music", 1);
    EXPECT_EQ(said, std::vector<std::string>{"unsaved"});
    world.preferences.keepIn(folder / "settings" / "below" / "a file");
    world.preferences.SetFloat("Music", 0);
    EXPECT_EQ(said.size(), 2u);
}

TEST_F(Files, AnAlbumReplacesOnlyItsOwnPictures) {
    putFile(folder / "001.png", "holiday");
    // The first turn finds 001.png taken by a file that isn't the album's and uses 002.png. The
    // second replaces that one, so no 003.png appears.
    for (int round = 0; round < 2; ++round) {
        World world;
        Album album(world, folder);
        album.follow(1);
        EXPECT_EQ(album.pictures(), 1);
    }
    EXPECT_EQ(read(folder / "001.png"), "holiday");
    EXPECT_TRUE(fs::exists(folder / "002.png"));
    EXPECT_FALSE(fs::exists(folder / "003.png"));
}

TEST_F(Files, TextFilesMayBeginWithAMarkAndNameBlanks) {
    World world;
    startLayer();
    std::string picture;
    // The three bytes in front are the UTF-8 mark. The two blanks within the name stay, while
    // those before the comment go.
    TableScript script(world, "", std::istringstream("\xEF\xBB\xBFpicture my  table.png  # a comment\n"),
                       [](const std::string&) {});
    script.picture = [&picture](const std::string& file) { picture = file; };
    script.run();
    EXPECT_EQ(picture, "my  table.png");
}

}  // namespace

}  // namespace tables
