// One line beside a type names its fields; bytes, hashes, data files and dumps read it.
//
//   struct Match { uint16_t Ticks; };
//   FIELDS(Match, Ticks)                            // beside a plain struct, in its namespace
//   FIELDS_OF(StoneConfig, BubbleConfig, HitPoints) // with a base: the base's fields first
//   ENUM_NAMES(LogSeverity, Debug, Warning, Error)  // beside an enumeration
//
// Private fields are described from inside the class:
//   friend FIELDS_OF(Slider, Component, Duration, thumb)
// A type has room for 100 names.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>

namespace base {

// Says which type is meant. Empty, and not a pointer: a type without a line of its own is then a
// compile error instead of silently passing for its base.
template <class T>
struct Of {};

template <class Class, class Member>
struct Field {
  std::string_view Name;
  Member Class::*Pointer;
};
template <class Class, class Member>
Field(const char*, Member Class::*) -> Field<Class, Member>;

template <class E>
struct EnumName {
  std::string_view Name;
  E Value;
};

namespace internal {
struct CountFields {
  template <class... Fields>
  constexpr size_t operator()(const Fields&...) const {
    return sizeof...(Fields);
  }
};
}  // namespace internal

template <class T>
concept Described = requires {
  DescribeFields(Of<T>{}, internal::CountFields{});
};

namespace internal {
// Beside an enumeration that is only declared stands `void NamesAreElsewhere(base::Of<E>);`: without its
// header, data would silently be read as numbers.
template <class E>
constexpr bool HasNames() {
  constexpr bool hasNames = requires { DescribeEnum(Of<E>{}); };
  static_assert(
      hasNames || !requires { NamesAreElsewhere(Of<E>{}); },
      "include the header of this enumeration");
  return hasNames;
}
}  // namespace internal

template <class E>
concept NamedEnum = std::is_enum_v<E> && internal::HasNames<E>();

// Calls f(name, field) for every field of `value`, in declared order, its base's first.
template <class T, class F>
constexpr void ForEachField(T& value, F&& f) {
  DescribeFields(Of<std::remove_const_t<T>>{},
                 [&](const auto&... field) { (f(field.Name, value.*field.Pointer), ...); });
}

// The number of described fields.
template <Described T>
inline constexpr size_t FieldCount = DescribeFields(Of<T>{}, internal::CountFields{});

// The name of an enumeration's value, or its number where it has none.
template <NamedEnum E>
std::string NameOf(E value) {
  for (const auto& entry : DescribeEnum(Of<E>{}))
    if (entry.Value == value) return std::string(entry.Name);
  return std::to_string(static_cast<std::underlying_type_t<E>>(value));
}

// The value of that name, matched exactly.
template <NamedEnum E>
std::optional<E> Parse(std::string_view name) {
  for (const auto& entry : DescribeEnum(Of<E>{}))
    if (entry.Name == name) return entry.Value;
  return std::nullopt;
}

}  // namespace base

// FOR_EACH_NAME(macro, a, x, y) is macro(a, x), macro(a, y): each pass of the preprocessor unrolls one name.
#define BASE_PARENS ()
#define BASE_EXPAND(...) \
  BASE_EXPAND3(BASE_EXPAND3(BASE_EXPAND3(BASE_EXPAND3(BASE_EXPAND3(__VA_ARGS__)))))
#define BASE_EXPAND3(...) BASE_EXPAND2(BASE_EXPAND2(BASE_EXPAND2(BASE_EXPAND2(__VA_ARGS__))))
#define BASE_EXPAND2(...) BASE_EXPAND1(BASE_EXPAND1(BASE_EXPAND1(BASE_EXPAND1(__VA_ARGS__))))
#define BASE_EXPAND1(...) __VA_ARGS__
#define FOR_EACH_NAME(macro, a, ...) __VA_OPT__(BASE_EXPAND(BASE_EACH(macro, a, __VA_ARGS__)))
#define BASE_EACH(macro, a, name, ...) \
  macro(a, name) __VA_OPT__(, BASE_EACH_AGAIN BASE_PARENS(macro, a, __VA_ARGS__))
#define BASE_EACH_AGAIN() BASE_EACH
#define BASE_CASES(E, name, ...) \
  case E::name:                  \
    __VA_OPT__(BASE_CASES_AGAIN BASE_PARENS(E, __VA_ARGS__))
#define BASE_CASES_AGAIN() BASE_CASES

#define BASE_FIELD(T, name) \
  ::base::Field { #name, &T::name }
#define BASE_ENUM_NAME(E, name) \
  ::base::EnumName<E> { #name, E::name }

// Hands all fields to `call` and returns its answer. Nothing of it is compiled before somebody asks: there are hundreds of
// these lines, and a tuple for each would take a compiler seconds.
#define FIELDS(T, ...)                                                            \
  constexpr auto DescribeFields([[maybe_unused]] ::base::Of<T> of, auto&& call) { \
    return call(FOR_EACH_NAME(BASE_FIELD, T __VA_OPT__(, ) __VA_ARGS__));         \
  }
#define FIELDS_OF(T, Base, ...)                                                   \
  constexpr auto DescribeFields([[maybe_unused]] ::base::Of<T> of, auto&& call) { \
    return DescribeFields(::base::Of<Base>{}, [&](const auto&... inherited) {     \
      return call(inherited... __VA_OPT__(, )                                     \
                      FOR_EACH_NAME(BASE_FIELD, T __VA_OPT__(, ) __VA_ARGS__));   \
    });                                                                           \
  }
// The switch is never run: it makes a value whose name was forgotten a compile error.
#define ENUM_NAMES(E, ...)                                                 \
  constexpr auto DescribeEnum([[maybe_unused]] ::base::Of<E> of) {         \
    (void)[](E value) {                                                    \
      switch (value) { BASE_EXPAND(BASE_CASES(E, __VA_ARGS__)) break; }    \
    };                                                                     \
    return std::to_array({FOR_EACH_NAME(BASE_ENUM_NAME, E, __VA_ARGS__)}); \
  }
