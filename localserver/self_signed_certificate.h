#pragma once

namespace localserver {

// Performs a TLS handshake with a self-signed certificate, which clients must reject.
void OfferSelfSignedCertificate(int socket);

}  // namespace localserver
