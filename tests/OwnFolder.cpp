#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

namespace tables {

namespace {

// Tests run in several processes at once, and in several checkouts: each process has a folder for its files.
class OwnFolder : public testing::Environment {
    void SetUp() override {
        path_ = (std::filesystem::temp_directory_path() / "tests-XXXXXX").string();
        ASSERT_TRUE(mkdtemp(path_.data()));
        setenv("TMPDIR", path_.c_str(), 1);
    }
    void TearDown() override { std::filesystem::remove_all(path_); }

    std::string path_;
};

const auto* const ownFolder = testing::AddGlobalTestEnvironment(new OwnFolder);

}  // namespace

}  // namespace tables
