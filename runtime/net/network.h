// The network as a frame sees it: requests and sockets change once a frame, on the main thread, and nowhere else.
#pragma once
#include <string>

namespace rt {

void PollNetwork();
// Ends whatever is under way.
void ClearNetwork();

// In place of the system's certificates; for servers of our own.
void TrustCertificates(const std::string& file);

}  // namespace rt
