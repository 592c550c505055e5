/*
 * Makes a self-signed certificate with its key, and tells whether one on disk still serves for a
 * name. NamesOfThisMachine gathers host names and addresses in the form MakeCertificate takes;
 * that one puts them all into the certificate and writes two PEM files. IsCertificateFor reads
 * such a file back and tests its end date and the name. The key, the certificate and the files sit
 * in owning pointers, so an error thrown midway releases them.
 */
#include "server/net/certificate.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>
#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rand.h>
#include <openssl/x509v3.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <memory>

#include "base/error.h"

namespace server {
namespace {

constexpr long Year = 365L * 24 * 60 * 60;

template <auto free>
struct Free {
  void operator()(auto* object) const { free(object); }
};
using Key = std::unique_ptr<EVP_PKEY, Free<EVP_PKEY_free>>;
using Certificate = std::unique_ptr<X509, Free<X509_free>>;
using File = std::unique_ptr<FILE, Free<fclose>>;

// For calls into OpenSSL: the reason is the oldest entry of its error queue, which this removes.
void Require(bool good, const char* what) {
  if (good) return;
  std::array<char, 256> reason;
  ERR_error_string_n(ERR_get_error(), reason.data(), reason.size());
  throw base::Error(std::string(what) + ": " + reason.data());
}

bool IsAddress(const std::string& name) {
  std::array<unsigned char, 16> bytes;
  return inet_pton(AF_INET, name.c_str(), bytes.data()) == 1 ||
         inet_pton(AF_INET6, name.c_str(), bytes.data()) == 1;
}

// The certificate stands for both subject and issuer, as it signs itself. X509_add_ext puts in a
// copy, so the extension is freed here.
void AddExtension(X509* certificate, int kind, const std::string& value) {
  X509V3_CTX context;
  X509V3_set_ctx_nodb(&context);
  X509V3_set_ctx(&context, certificate, certificate, nullptr, nullptr, 0);
  X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, &context, kind, value.c_str());
  Require(extension, "certificate");
  X509_add_ext(certificate, extension, -1);
  X509_EXTENSION_free(extension);
}

File Create(const std::string& path, mode_t mode) {
  const int descriptor = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, mode);
  if (descriptor < 0) throw base::Error(path + " can't be written");
  return File(fdopen(descriptor, "w"));
}

}  // namespace

std::vector<std::string> NamesOfThisMachine() {
  std::vector<std::string> names{"localhost", "127.0.0.1", "::1"};
  std::array<char, 256> host{};
  // One byte is held back, so even a cut name ends in a zero. It goes in front because
  // MakeCertificate makes the first name the common name.
  if (gethostname(host.data(), host.size() - 1) == 0) names.insert(names.begin(), host.data());
  ifaddrs* first = nullptr;
  if (getifaddrs(&first) != 0) return names;
  for (const ifaddrs* i = first; i; i = i->ifa_next) {
    if (!i->ifa_addr || (i->ifa_flags & IFF_LOOPBACK) || !(i->ifa_flags & IFF_UP)) continue;
    std::array<char, INET6_ADDRSTRLEN> text{};
    const void* address = nullptr;
    if (i->ifa_addr->sa_family == AF_INET) {
      address = &reinterpret_cast<const sockaddr_in*>(i->ifa_addr)->sin_addr;
    } else if (i->ifa_addr->sa_family == AF_INET6) {
      const auto& six = reinterpret_cast<const sockaddr_in6*>(i->ifa_addr)->sin6_addr;
      // Link-local addresses mean something only together with an interface, so address stays null
      // and they are left out.
      if (!IN6_IS_ADDR_LINKLOCAL(&six)) address = &six;
    }
    if (address && inet_ntop(i->ifa_addr->sa_family, address, text.data(), text.size()))
      names.emplace_back(text.data());
  }
  freeifaddrs(first);
  return names;
}

void MakeCertificate(const std::string& certificateFile, const std::string& keyFile,
                     const std::vector<std::string>& names) {
  const Key key(EVP_EC_gen("P-256"));
  Require(key != nullptr, "key");
  const Certificate certificate(X509_new());
  X509* x509 = certificate.get();
  // 2 stands for X.509 version 3, which extensions need.
  X509_set_version(x509, 2);
  uint64_t serial = 0;
  Require(RAND_bytes(reinterpret_cast<unsigned char*>(&serial), sizeof(serial)) == 1, "chance");
  // The shift clears the top bit, so the number fits into eight bytes as a positive DER integer.
  ASN1_INTEGER_set_uint64(X509_get_serialNumber(x509), serial >> 1);
  X509_gmtime_adj(X509_getm_notBefore(x509), -24L * 60 * 60);
  X509_gmtime_adj(X509_getm_notAfter(x509), 10 * Year);
  X509_set_pubkey(x509, key.get());
  X509_NAME* subject = X509_get_subject_name(x509);
  // names must not be empty. A common name may have 64 characters at most; the full one stands in
  // the list below.
  const std::string common = names.front().substr(0, 64);
  X509_NAME_add_entry_by_txt(subject, "CN", MBSTRING_UTF8,
                             reinterpret_cast<const unsigned char*>(common.c_str()), -1, -1, 0);
  X509_set_issuer_name(x509, subject);

  // Each name gets its kind, as in DNS:box,DNS:localhost; addresses go in as IP, where
  // X509_check_ip_asc looks for them.
  std::string list;
  for (const std::string& name : names)
    list += (list.empty() ? "" : ",") + std::string(IsAddress(name) ? "IP:" : "DNS:") + name;
  AddExtension(x509, NID_subject_alt_name, list);
  // Lets a client install it as a root of its own, while no further authority can stand below it.
  AddExtension(x509, NID_basic_constraints, "critical,CA:TRUE,pathlen:0");
  AddExtension(x509, NID_ext_key_usage, "serverAuth");
  // Comes after all fields and extensions, as the signature covers them.
  Require(X509_sign(x509, key.get(), EVP_sha256()) > 0, "certificate");

  const File keyOut = Create(keyFile, 0600);
  Require(PEM_write_PrivateKey(keyOut.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr) == 1,
          "key");
  const File certificateOut = Create(certificateFile, 0644);
  Require(PEM_write_X509(certificateOut.get(), x509) == 1, "certificate");
}

bool IsCertificateFor(const std::string& certificateFile, const std::string& name) {
  const File file(fopen(certificateFile.c_str(), "r"));
  if (!file) return false;
  const Certificate certificate(PEM_read_X509(file.get(), nullptr, nullptr, nullptr));
  // The comparison gives -1 for a date gone by and 0 for one it can't read; both count as expired.
  if (!certificate || X509_cmp_current_time(X509_get0_notAfter(certificate.get())) <= 0)
    return false;
  return IsAddress(name)
             ? X509_check_ip_asc(certificate.get(), name.c_str(), 0) == 1
             : X509_check_host(certificate.get(), name.c_str(), name.size(), 0, nullptr) == 1;
}

}  // namespace server
