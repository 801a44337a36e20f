// Network polling. Requests and sockets change state only here, once per frame on the main thread.
#pragma once
#include <chrono>
#include <string>

namespace rt {

void PollNetwork();
bool HasRequestYoungerThan(std::chrono::milliseconds age);  // one that still awaits its response
// Aborts all transfers.
void ClearNetwork();

// Replaces the system's CA certificates; for self-hosted servers.
void TrustCertificates(const std::string& file);

}  // namespace rt
