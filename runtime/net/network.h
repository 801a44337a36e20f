// Network polling. Requests and sockets change state only here, once per frame on the main thread.
#pragma once
#include <string>

namespace rt {

void PollNetwork();
// Aborts all transfers.
void ClearNetwork();

// Replaces the system's CA certificates; for self-hosted servers.
void TrustCertificates(const std::string& file);

}  // namespace rt
