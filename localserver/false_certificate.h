#pragma once

namespace localserver {

// Answers a client that asks for a secure connection: with a certificate that nobody has signed.
void ShowFalseCertificate(int socket);

}  // namespace localserver
