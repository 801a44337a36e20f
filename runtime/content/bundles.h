// Downloadable content. "index.json" at the base URL lists the bundles: archives or plain files, each with size, digest and
// labels. A bundle is used only when it is complete and verified; bundles from earlier runs are available at once. Their files
// may have been damaged since, so each is verified again before its first use.
//
// Start-up runs these steps, each of which completes even without a server:
//   Bundles::SetBase(address);
//   auto check = Bundles::Check();                               // until check->done
//   if (!check->catalogs.empty()) Bundles::Update();
//   auto download = Bundles::Download({"preload", "voice_jp"});  // ask the player first if MissingBytes is large
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>
#include "runtime/base/fields.h"
#include "runtime/base/shared.h"
#include "runtime/forward.h"

namespace rt {

struct Bundle {
    std::string file;  // relative to the base URL; an archive if it ends in .zip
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

// The progress of an asynchronous operation.
struct BundleOperation {
    bool done = false, failed = false;
    float fraction = 0;
    std::vector<std::string> catalogs;  // after a check: the catalogs that changed on the server
};
using BundleOperationPtr = Shared<const BundleOperation>;

class Bundles {
public:
    static void SetBase(std::string url);
    static const std::string& Base();
    static BundleOperationPtr Check();
    static void Update();  // adopts the index that the last check found
    static std::int64_t MissingBytes(const std::vector<std::string>& labels);
    static BundleOperationPtr Download(const std::vector<std::string>& labels);
    // Deletes all downloads and the index. Returns whether that succeeded.
    static bool Clear();

    // Downloads one bundle on demand, when a load needs a file from it.
    static BundleOperationPtr Fetch(int number);
    // Downloads a bundle in the background, for the next load of its files. It waits until the start-up's download is over, and
    // is tried once per start-up.
    static void FetchLater(int number);
    // Whether the file was downloaded in an earlier run and has not been verified in this one.
    static bool NeedsCheck(const std::string& path);
    // Verifies it. The catalog lists a damaged file as missing until its bundle has been downloaded again. A load waits for that
    // only if no other file has the address.
    static BundleOperationPtr CheckFile(const std::string& path);
    static void AddTo(Catalog& catalog);
    static void Forget();  // drops the in-memory state, not the files
};

// Builds the index of a directory that will be served at the base URL. A bundle is labelled with the name of its top-level
// directory: "preload/screens.zip", "voice_jp/hello.ogg".
std::string MakeBundleIndex(const std::string& folder);

}  // namespace rt
