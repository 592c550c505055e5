// What must get into the database, in its order. It stays here until it is written: a full disk, or
// another program that holds the file, costs nobody their result.
//
//   writes.Add({"mila", "noah"}, [=] { Settle(call, result); });
//   writes.Try();                          // now and then, for what was refused
//   if (!writes.Holds("mila")) Answer();   // her account is up to date
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

namespace server {

class WriteList {
 public:
  // Writes it at once where nothing else waits. A DatabaseError keeps it here; what else is thrown is
  // logged and passed over, or it would hold up all behind it.
  void Add(std::vector<std::string> users, std::function<void()> write);
  void Try();
  bool Holds(const std::string& user) const;
  bool IsEmpty() const { return entries.empty(); }

 private:
  struct Entry {
    std::vector<std::string> Users;
    std::function<void()> Write;
  };
  std::deque<Entry> entries;
  bool isRefused = false;
};

}  // namespace server
