/*
 * Turns sample scripts into something a test can compare. A script is played in a fresh World and
 * yields its output lines, which can then be checked for order; or its rounds are written as
 * records into a folder of the running test. That folder lives exactly as long as the object that
 * wrote it. Samples are found by a relative path, so the tests have to run in the directory that
 * holds "samples".
 */
#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <memory>
#include <sstream>
#include <string>
#include <utility>

#include "App/RecordFolder.h"
#include "App/RecordWriter.h"
#include "App/TableScript.h"
#include "Client.h"

namespace tables {

inline Lines play(const std::string& name, std::istream&& text) {
    World world;
    startLayer();
    Lines lines;
    TableScript(world, name, std::move(text), [&lines](const std::string& line) {
        lines.push_back(line);
    }).run();
    return lines;
}

inline Lines play(const std::string& sample) {
    const std::string file = "samples/" + sample;
    return play(file, std::ifstream(file));
}

// Other lines may stand between them.
inline void expectInOrder(const Lines& lines, const Lines& expected) {
    // Each search resumes behind the last match, so with lines a, b, c the expectation c, a fails
    // on a. A missing line leaves the position alone, and the later ones are still checked.
    auto from = lines.begin();
    for (const auto& line : expected) {
        const auto found = std::find(from, lines.end(), line);
        EXPECT_NE(found, lines.end()) << line;
        from = found == lines.end() ? from : found + 1;
    }
}

// The recorded rounds of a sample, written for one test.
class SampleRecords {
  public:
    // The folder takes its name from the running test, so this needs to be constructed inside one.
    explicit SampleRecords(const std::string& sample)
        : folder_(testing::TempDir() + testing::UnitTest::GetInstance()->current_test_info()->name()) {
        write("samples/" + sample);
    }
    // With more lines behind one of the sample's.
    SampleRecords(const std::string& sample, const std::string& line, const std::string& more)
        : SampleRecords(sample) {
        std::ostringstream text;
        text << std::ifstream("samples/" + sample).rdbuf();
        auto lines = text.str();
        // The line has to occur in the sample. The addition lands before that line's break and
        // must bring its own.
        lines.insert(lines.find(line) + line.size(), more);
        const auto changed = folder_ / sample;
        // The unnamed stream closes at the end of this statement, so the text is complete on disk
        // before it is read again.
        std::ofstream(changed) << lines;
        write(changed);
    }
    // A copy would remove the same folder a second time.
    SampleRecords(const SampleRecords&) = delete;
    ~SampleRecords() { std::filesystem::remove_all(folder_); }

    std::shared_ptr<const RecordFolder> records;

  private:
    void write(const std::filesystem::path& description) {
        writeRecords(description, folder_);
        records = std::make_shared<RecordFolder>(folder_);
    }

    const std::filesystem::path folder_;
};

}  // namespace tables
