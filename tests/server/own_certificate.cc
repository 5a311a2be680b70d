/*
 * Makes a fresh P-256 key and a certificate signed with that same key, valid from an hour ago
 * until an hour from now, and writes the certificate out as PEM text.
 */
#include "tests/server/own_certificate.h"

#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

OwnCertificate::OwnCertificate()
    : key(EVP_EC_gen("P-256"), EVP_PKEY_free), certificate(X509_new(), X509_free) {
  constexpr long kHour = 3600;
  X509* const x509 = certificate.get();
  X509_set_version(x509, X509_VERSION_3);
  X509_gmtime_adj(X509_getm_notBefore(x509), -kHour);
  X509_gmtime_adj(X509_getm_notAfter(x509), kHour);
  X509_set_pubkey(x509, key.get());
  X509_NAME* const name = X509_get_subject_name(x509);
  X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC,
                             reinterpret_cast<const unsigned char*>("Stand-in"), -1, -1, 0);
  X509_set_issuer_name(x509, name);
  const std::unique_ptr<X509_EXTENSION, void (*)(X509_EXTENSION*)> address(
      X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1"),
      X509_EXTENSION_free);
  // Adds a copy, so `address` still frees its own.
  X509_add_ext(x509, address.get(), -1);
  // Comes last, because the signature covers everything set above.
  X509_sign(x509, key.get(), EVP_sha256());
}

std::string OwnCertificate::Pem() const {
  const std::unique_ptr<BIO, int (*)(BIO*)> memory(BIO_new(BIO_s_mem()), BIO_free);
  PEM_write_bio_X509(memory.get(), certificate.get());
  char* text = nullptr;
  const long size = BIO_get_mem_data(memory.get(), &text);
  // `text` points into the memory of the BIO, so it is copied before that is freed.
  return {text, static_cast<size_t>(size)};
}
