// Content from a server. "index.json" at its base lists the bundles: archives, or plain files, each with its size, digest and
// labels. A bundle is used only once all of it is here and proven; what an earlier run has brought is there from the start.
//
// A start goes through these steps, and none of them waits for what is not there:
//   Bundles::SetBase(address);
//   auto check = Bundles::Check();                               // until check->done
//   if (!check->catalogs.empty()) Bundles::Update();
//   auto download = Bundles::Download({"preload", "voice_jp"});  // after asking, if MissingBytes says that it is large
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>
#include "runtime/base/fields.h"
#include "runtime/base/shared.h"

namespace rt {

class Catalog;

struct Bundle {
    std::string file;  // below the base; an archive if it ends in .zip
    std::int64_t size = 0;
    std::string sha256;
    std::vector<std::string> labels;
    std::vector<std::string> holds;  // the files of an archive
    FIELDS(file, size, sha256, labels, holds)
};
struct BundleIndex {
    std::vector<Bundle> bundles;
    FIELDS(bundles)
};

// Something under way; it changes until it is done.
struct BundleStep {
    bool done = false, failed = false;
    float fraction = 0;
    std::vector<std::string> catalogs;  // that the server has anew, after a check
};
using BundleStepPtr = Shared<const BundleStep>;

class Bundles {
public:
    static void SetBase(std::string url);
    static BundleStepPtr Check();
    static void Update();  // takes over what the last check has found
    static std::int64_t MissingBytes(const std::vector<std::string>& labels);
    static BundleStepPtr Download(const std::vector<std::string>& labels);
    // Deletes all that has been downloaded, the index too; whether nothing is left.
    static bool Clear();

    // For loads that meet a file which is still on the server.
    static BundleStepPtr Fetch(int number);
    static void AddTo(Catalog& catalog);
    static void Forget();  // what has been read of them; not the files
};

// For who publishes: the index of a folder that is to lie at the base. A bundle carries the name of the folder that it lies
// in as its label: "preload/screens.zip", "voice_jp/hello.ogg".
std::string MakeBundleIndex(const std::string& folder);

}  // namespace rt
