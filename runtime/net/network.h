// Network polling. Requests and sockets change state only here, once per frame on the main thread.
#pragma once
#include <chrono>
#include <string>

namespace rt {

void PollNetwork();
bool HasRequestYoungerThan(std::chrono::milliseconds age);  // one that still awaits its response
// On a stepped clock, a frame waits this long for the response to a new request. The frame in which a quick response arrives
// then does not depend on the machine's load.
void SetSteppedTimeout(std::chrono::milliseconds steppedTimeout);
// Aborts all transfers.
void ClearNetwork();

// Replaces the system's CA certificates; for self-hosted servers.
void TrustCertificates(const std::string& file);

}  // namespace rt
