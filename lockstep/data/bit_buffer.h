// Bits one after the other, without gaps. One call writes or reads, by the buffer's mode, so a type
// has one function for both ways, or none at all: its described fields go over in their order.
//
//   struct Vote { PlayerHandle Player; bool Yes = false; };
//   FIELDS(Vote, Player, Yes)                        // 33 bits
//
//   BitBuffer out = BitBuffer::Writer(8192);         // more bytes than that are an error
//   out.Serialize(vote);
//   BitBuffer in = BitBuffer::Reader(out.Bytes());
//   in.Serialize(received);                          // throws when the bytes end too early
//
// A type whose fields aren't the whole story has a member that goes before them:
//
//   void Serialize(BitBuffer& stream) {
//     stream.Serialize(Kind);
//     if (Kind == AimKind::Angle) stream.Serialize(Angle);
//   }
//
// What is read may come from anywhere: a length beyond what is left is an error before anything is
// made from it.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "base/fields.h"

namespace lockstep {

class BitBuffer {
 public:
  static BitBuffer Writer(size_t mostBytes);
  static BitBuffer Reader(std::span<const std::byte> bytes);  // they must outlive the buffer

  // For a reader whose bytes have grown at their end, and perhaps moved.
  void GrowTo(std::span<const std::byte> bytes);

  bool IsWriting() const { return writing; }
  size_t BitsLeft() const { return bitCount - position; }
  void Clear();  // to write anew into the same memory
  // What has been written, the last byte filled up with zeros.
  std::span<const std::byte> Bytes() const { return written; }

  // A bool is 1 bit, an enumeration 32, a byte or any other whole number its width, in groups of 8
  // bits, low byte first. A std::vector is its count in 32 bits and its items, a std::array its items.
  // A text is one bit, set when there is none, then its length in 16 bits and its bytes in UTF-8.
  // What is constant can be written only.
  template <class T>
  void Serialize(T& value);
  void Serialize(std::optional<std::string>& text);
  void SerializeBytes(std::span<std::byte> bytes);

  // Writes the lowest 1 to 64 bits of `value` and returns it, or reads that many.
  uint64_t Bits(uint64_t value, int count);

 private:
  BitBuffer() = default;
  // Throws when there is no room for so many more bits.
  void need(uint64_t bits) const;
  [[noreturn]] static void failConstant();

  // The fewest bits that a value takes: a count of so many items needs as much data behind it.
  template <class T>
  static constexpr uint64_t fewestBits();

  bool writing = false;
  size_t position = 0;
  size_t bitCount = 0;
  std::span<const std::byte> source;
  std::vector<std::byte> written;
};

// The described fields, also of a type that has a Serialize of its own.
template <class T>
void SerializeFields(BitBuffer& stream, T& value) {
  base::ForEachField(value, [&](std::string_view, auto& field) { stream.Serialize(field); });
}

// ---- no need to read on

namespace internal {
template <class T>
inline constexpr bool isVector = false;
template <class T>
inline constexpr bool isVector<std::vector<T>> = true;
template <class T>
inline constexpr bool isArray = false;
template <class T, size_t N>
inline constexpr bool isArray<std::array<T, N>> = true;
template <class T>
inline constexpr bool isText =
    std::is_same_v<T, std::string> || std::is_same_v<T, std::optional<std::string>>;
template <class T>
concept SerializesItself = requires(T& value, BitBuffer& stream) {
  value.Serialize(stream);
};
}  // namespace internal

template <class T>
constexpr uint64_t BitBuffer::fewestBits() {
  if constexpr (internal::SerializesItself<T> || std::is_same_v<T, bool> || internal::isText<T>) {
    return 1;
  } else if constexpr (std::is_integral_v<T> || std::is_same_v<T, std::byte>) {
    return sizeof(T) * 8;
  } else if constexpr (std::is_enum_v<T> || internal::isVector<T>) {
    return 32;
  } else if constexpr (internal::isArray<T>) {
    return std::tuple_size_v<T> * fewestBits<typename T::value_type>();
  } else {
    return DescribeFields(base::Of<T>{},
                          []<class... Class, class... Member>(base::Field<Class, Member>...) {
                            return (uint64_t{0} + ... + fewestBits<Member>());
                          });
  }
}

template <class T>
void BitBuffer::Serialize(T& value) {
  if constexpr (std::is_const_v<T>) {
    if (!writing) failConstant();
    Serialize(const_cast<std::remove_const_t<T>&>(value));
  } else if constexpr (internal::SerializesItself<T>) {
    value.Serialize(*this);
  } else if constexpr (std::is_same_v<T, bool>) {
    value = Bits(value, 1) != 0;
  } else if constexpr (std::is_integral_v<T> || std::is_same_v<T, std::byte>) {
    value = static_cast<T>(Bits(static_cast<uint64_t>(value), sizeof(T) * 8));
  } else if constexpr (std::is_enum_v<T>) {
    value = static_cast<T>(static_cast<int32_t>(Bits(static_cast<uint64_t>(value), 32)));
  } else if constexpr (std::is_same_v<T, std::string>) {
    std::optional<std::string> text = std::move(value);
    Serialize(text);
    value = std::move(text).value_or(std::string());
  } else if constexpr (internal::isVector<T>) {
    using Item = typename T::value_type;
    static_assert(fewestBits<Item>() > 0, "a count of items without any bits could be anything");
    auto count = static_cast<uint32_t>(value.size());
    Serialize(count);
    if (!writing) {
      need(count * fewestBits<Item>());
      value.assign(count, Item());
    }
    for (Item& item : value) Serialize(item);
  } else if constexpr (internal::isArray<T>) {
    for (auto& item : value) Serialize(item);
  } else {
    SerializeFields(*this, value);
  }
}

}  // namespace lockstep
