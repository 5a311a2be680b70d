#pragma once

#include <openssl/types.h>

#include <memory>
#include <string>

/// A key and a certificate for 127.0.0.1, made on the spot. Nobody trusts it unasked.
struct OwnCertificate {
  OwnCertificate();

  /// As a file has it.
  std::string Pem() const;

  const std::shared_ptr<EVP_PKEY> key;
  const std::shared_ptr<X509> certificate;
};
