/*
 * Runs HTTP exchanges on libcurl and stores bodies in memory or in a file. Constructing an
 * HttpExchange creates a Transfer, which sets all options and starts at once. libcurl then passes
 * the body piecewise to Write, and the outcome reaches Finished, which completes the response,
 * records an error or schedules a retry that Poll starts later. Ending the connection is what
 * makes Done true, so the response must be filled in before End.
 */
#include "runtime/net/http.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>

#include "runtime/files/disk_sync.h"
#include "runtime/files/file_problems.h"
#include "runtime/frame/clock.h"
#include "runtime/net/connection.h"
#include "runtime/net/url.h"

namespace rt {
namespace {

constexpr std::size_t largestBody = 64 << 20;
constexpr std::size_t writeBehind = 4 << 20;
constexpr double retryPause = 0.5;

// Writes a download to a ".part" file and renames it when complete, so readers never see a partial file.
class PartialFile {
public:
    ~PartialFile() { Discard(); }
    void SetTarget(const std::string& path, std::int64_t limit) {
        target = path;
        largest = limit;
    }
    bool Wanted() const { return !target.empty(); }
    bool Write(const char* data, std::size_t size);
    bool Keep();
    void Discard();
    // Holds the first failure and is never reset; once set, it also rules out a retry in
    // MayRepeat.
    std::string error;

private:
    bool Open();
    bool Fail();
    std::string Path() const { return target + ".part"; }

    std::string target;
    std::FILE* file = nullptr;
    std::size_t waiting = 0;  // bytes written since the last writeback
    std::int64_t written = 0, largest = 0;
};

// Opens on first use, so a transfer without body data touches no file before Keep. Append mode
// matters: "wb" would truncate the file of another transfer before the lock is tested.
bool PartialFile::Open() {
    if (file) return true;
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(target).parent_path(), ignored);
    auto* opened = std::fopen(Path().c_str(), "ab");
    if (!opened) return Fail();
    // Another transfer may be writing the same file. A leftover from an earlier run is truncated.
    if (flock(fileno(opened), LOCK_EX | LOCK_NB) || ftruncate(fileno(opened), 0)) {
        // Fail reads errno, so it has to run before fclose can change it.
        Fail();
        std::fclose(opened);
        return false;
    }
    file = opened;
    written = 0;
    return true;
}

bool PartialFile::Write(const char* data, std::size_t size) {
    if (!Open()) return false;
    // A body of exactly the largest size passes; the first byte beyond it fails the write.
    if ((written += std::int64_t(size)) > largest) {
        error = target + ": the download is too large";
        return false;
    }
    if (std::fwrite(data, 1, size, file) != size) return Fail();
    // Start writeback incrementally, or the final sync of a large download would stall a frame.
    if ((waiting += size) > writeBehind) {
        sync_file_range(fileno(file), 0, 0, SYNC_FILE_RANGE_WRITE);
        waiting = 0;
    }
    return true;
}

// Renames while the lock is still held. If the file were closed first, another transfer could lock
// and truncate it before the rename.
bool PartialFile::Keep() {
    // An empty body has not opened the file yet.
    bool kept = Open() && !std::fflush(file) && !std::rename(Path().c_str(), target.c_str());
    if (kept) {
        std::fclose(std::exchange(file, nullptr));
        SyncSoon(target);
    } else {
        Fail();
        Discard();
    }
    return kept;
}

// Does nothing when the lock was not obtained, as file is still null then, so the other transfer's
// part file survives. The removal precedes the close for the same reason as the rename in Keep.
void PartialFile::Discard() {
    if (!file) return;
    std::remove(Path().c_str());
    std::fclose(std::exchange(file, nullptr));
}

// Keeps the first error, so the repeated call in Keep after a failed Open changes nothing.
// EWOULDBLOCK means that another transfer holds the lock, which is no disk problem and is not
// reported as one.
bool PartialFile::Fail() {
    if (error.empty()) {
        error = target + ": " + std::strerror(errno);
        if (errno != EWOULDBLOCK) ReportFileProblem({FileProblem::Unwritable, target, errno});
    }
    return false;
}

}  // namespace

struct HttpExchange::Transfer final : network::Connection {
    explicit Transfer(HttpRequest r);
    ~Transfer() override;
    void Finished(CURLcode result) override;
    void Poll() override;
    void SetLimits();
    void SetMethod();
    void SetHeaders();
    bool MayRepeat() const;
    void Complete();
    float Progress() const;
    static std::size_t Write(char* data, std::size_t, std::size_t size, void* self);
    static int BeforeSending(void* self, char*, char*, int, int);

    HttpRequest request;
    HttpResponse response;
    PartialFile file;
    bool idempotent;  // safe to send twice
    // Stays set across retries, so a command that has been sent once is never repeated.
    bool sent = false;
    // Zero while no retry is scheduled.
    double retryAt = 0;
    // libcurl keeps only the pointer, so the list must live until the connection has ended.
    curl_slist* headers = nullptr;
    char error[CURL_ERROR_SIZE] = "";
};

HttpExchange::Transfer::Transfer(HttpRequest r)
    : Connection(r.url, r.plain), request(std::move(r)), idempotent(request.method == "GET" || request.method == "HEAD") {
    file.SetTarget(request.file, request.largestFile);
    curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, error);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Transfer::Write);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(easy, CURLOPT_PREREQFUNCTION, &Transfer::BeforeSending);
    curl_easy_setopt(easy, CURLOPT_PREREQDATA, this);
    SetLimits();
    SetMethod();
    SetHeaders();
    Start();
}

// Ends the transfer here because the callbacks and options refer to members of this class, which
// are gone by the time the base destructor runs.
HttpExchange::Transfer::~Transfer() {
    End();
    curl_slist_free_all(headers);
}

// A download may take as long as it needs, but fails after staying below one byte per second for
// the timeout. That option takes whole seconds and zero would disable it, so 0.3 becomes 1. Other
// requests have a limit on their total time.
void HttpExchange::Transfer::SetLimits() {
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT_MS, long(request.connectTimeout * 1000));
    if (file.Wanted() || request.download) {
        curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, std::max(1L, std::lround(request.timeout)));
    } else {
        curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
        curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "gzip");
    }
}

void HttpExchange::Transfer::SetMethod() {
    // Appends the pairs to the body, for example "a=1&b=2". Spaces and separators inside names and
    // values are escaped.
    for (auto& [name, value] : request.form)
        request.body += (request.body.empty() ? "" : "&") + EscapeUrl(name) + "=" + EscapeUrl(value);
    if (request.method == "HEAD") {
        curl_easy_setopt(easy, CURLOPT_NOBODY, 1L);  // as a custom request it would wait for a body
        return;
    }
    if (request.method == "POST" || !request.body.empty()) {
        // Without these two an empty POST reads its body from the standard input.
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        // libcurl does not copy the body, so request.body must not change from here on, retries
        // included.
        curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.body.c_str());
    }
    // Setting POST fields turns the request into a POST, so a GET with a body needs its method
    // named explicitly.
    if (request.method != "GET" || !request.body.empty()) curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, request.method.c_str());
    // Other methods do not follow redirects; their 3xx status is returned as the response.
    if (idempotent) {
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
        curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "https");
    }
}

void HttpExchange::Transfer::SetHeaders() {
    auto add = [this](const std::string& line) { headers = curl_slist_append(headers, line.c_str()); };
    for (auto& [name, value] : request.headers) {
        // In libcurl's syntax "Name;" sends a header with an empty value, whereas "Name:" would
        // remove it.
        auto line = value.empty() ? name + ";" : name + ": " + value;
        std::erase_if(line, [](unsigned char c) { return c < ' '; });  // a line break would inject another header
        add(line);
    }
    // A name with nothing after the colon suppresses a header that libcurl would add itself:
    // Expect, which can delay a large body, and the form content type when there is no form.
    add("Expect:");
    if (request.form.empty()) add("Content-Type:");
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
}

// Returning less than size makes libcurl fail the transfer. For a file the reason is then in
// file.error. A size of exactly largestBody is still accepted.
std::size_t HttpExchange::Transfer::Write(char* data, std::size_t, std::size_t size, void* self) {
    auto& t = *static_cast<Transfer*>(self);
    if (t.file.Wanted()) return t.file.Write(data, size) ? size : 0;
    if (t.response.body.size() + size > largestBody) return 0;
    t.response.body.append(data, size);
    return size;
}

// libcurl resends when a keep-alive connection dies before the response, but the server may already have executed
// the command.
int HttpExchange::Transfer::BeforeSending(void* self, char*, char*, int, int) {
    auto& t = *static_cast<Transfer*>(self);
    // The first call sets sent and lets the request pass. Any later call, such as a resend or
    // redirect, passes only if the request is idempotent.
    return std::exchange(t.sent, true) && !t.idempotent ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
}

bool HttpExchange::Transfer::MayRepeat() const { return request.retries > 0 && (idempotent || !sent) && file.error.empty(); }

void HttpExchange::Transfer::Finished(CURLcode result) {
    if (!result) {
        Complete();
        End();
        return;
    }
    // Drops what a failed attempt has received, so that a retry does not append to it.
    response.body.clear();
    file.Discard();
    if (result != CURLE_ABORTED_BY_CALLBACK && MayRepeat()) {
        // With retries = 1, the first failure lowers it to 0 and the second one is final, which
        // makes two attempts.
        --request.retries;
        retryAt = Clock::Real() + retryPause;
        Rest();
        return;
    }
    // The file error goes first, because libcurl knows only that the write callback refused the
    // data.
    response.error = !file.error.empty() ? file.error : *error ? error : curl_easy_strerror(result);
    End();
}

void HttpExchange::Transfer::Poll() {
    if (retryAt == 0 || Clock::Real() < retryAt) return;
    retryAt = 0;
    Start();
}

// Any HTTP status counts as a response, but only a 200 body reaches the target file. If storing it
// fails, status stays -1 although the server has answered.
void HttpExchange::Transfer::Complete() {
    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    if (file.Wanted() && status != 200) file.Discard();
    else if (file.Wanted() && !file.Keep()) {
        response.error = file.error;
        return;
    }
    response.status = int(status);
}

float HttpExchange::Transfer::Progress() const {
    // An ended transfer reports 1 even if it failed.
    if (!easy) return 1;
    curl_off_t now = 0, total = 0;
    curl_easy_getinfo(easy, CURLINFO_SIZE_DOWNLOAD_T, &now);
    curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
    return total > 0 ? float(double(now) / double(total)) : 0;
}

HttpExchange::HttpExchange(HttpRequest request) : transfer(new Transfer(std::move(request))) {}
// Defined here because unique_ptr needs the complete Transfer type to delete it.
HttpExchange::~HttpExchange() = default;
bool HttpExchange::Done() const { return transfer->Ended(); }
float HttpExchange::Progress() const { return transfer->Progress(); }
const HttpResponse& HttpExchange::Response() const { return transfer->response; }

}  // namespace rt
