// A certificate of the server's own, for the names and addresses that this machine has. Clients check
// it like any other: they have to be given its file.
#pragma once

#include <string>
#include <vector>

namespace server {

// The machine's name, and how it is reached from its networks.
std::vector<std::string> NamesOfThisMachine();

// Makes both files. Only their owner can read the key.
void MakeCertificate(const std::string& certificateFile, const std::string& keyFile,
                     const std::vector<std::string>& names);

// Whether the certificate is good for that name or address today.
bool IsCertificateFor(const std::string& certificateFile, const std::string& name);

}  // namespace server
