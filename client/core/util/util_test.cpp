/*
 * Checks small helpers one by one, many of them with tables of inputs and the results that belong
 * to them. Tests with scene objects make an Engine first and keep it to their end; tweens and
 * delays then go on by Engine::Step, so a check depends on the steps before it. Where chance is at
 * work, many draws are counted and compared with wide limits.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "base/error.h"
#include "client/core/behaviours/update_dispatcher.h"
#include "client/core/services/test_services.h"
#include "client/core/util/awaitable_async_extensions.h"
#include "client/core/util/brackwen_math.h"
#include "client/core/util/collection_extensions.h"
#include "client/core/util/dictionary_extensions.h"
#include "client/core/util/formatting_utils.h"
#include "client/core/util/generic_extensions.h"
#include "client/core/util/name_generator.h"
#include "client/core/util/scroll_rect_extensions.h"
#include "client/core/util/string_extensions.h"
#include "client/core/util/transform_extensions.h"
#include "client/core/util/user_utils.h"
#include "client/online/game_data/test_game_data.h"
#include "client/online/host/bubble_set_service.h"
#include "engine/effects/particle_system.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"

namespace client {
namespace {

TEST(FormattingUtils, Times) {
  struct Case {
    int64_t Milliseconds;
    int MaxSections;
    // Seconds go where a larger section stands: an hour is "1h" with this and "1h 0s" without.
    // Alone they stay, as in "0s" and "-5s".
    bool HidesSeconds;
    const char* Text;
  };
  // 90,061,000 ms are 86,400,000 + 3,600,000 + 60,000 + 1,000, one of each section, so the limit
  // decides how many show, from the largest down. Zero minutes are skipped. Parts of a second are
  // dropped: 61,500 gives "1m 1s" and 999 gives "0s".
  for (const Case& c : std::vector<Case>{{90'061'000, 3, true, "1d 1h 1m"},
                                         {90'061'000, 2, true, "1d 1h"},
                                         {90'061'000, 4, false, "1d 1h 1m 1s"},
                                         {3'600'000, 3, false, "1h 0s"},
                                         {3'600'000, 3, true, "1h"},
                                         {999, 3, true, "0s"},
                                         {61'500, 3, false, "1m 1s"},
                                         {-5'000, 3, true, "-5s"},
                                         {12 * 86'400'000ll, 1, false, "12d"},
                                         {61'500, 0, false, ""}})
    EXPECT_EQ(
        FormattingUtils::FormatAsTime(c.Milliseconds, c.MaxSections, true, c.HidesSeconds, false),
        c.Text)
        << c.Milliseconds;
  EXPECT_EQ(FormattingUtils::FormatAsTime(3'661'000, 3, false, false, true),
            "<sprite name=timer> 1H 1M 1S");
}

TEST(FormattingUtils, Amounts) {
  Engine engine;
  EXPECT_EQ(FormattingUtils::FormatCoins(1234567, false), "1,234,567");
  EXPECT_EQ(FormattingUtils::FormatTrophies(1200, true), "<sprite name=trophy> 1,200");
  // The type decides the form: a count behind an x, thousands separators, a word that leaves out
  // the quantity, or plain digits.
  EXPECT_EQ(FormattingUtils::FormatRewardQuantity(RewardType::Booster, 3), "x3");
  EXPECT_EQ(FormattingUtils::FormatRewardQuantity(RewardType::Coins, 3000), "3,000");
  EXPECT_EQ(FormattingUtils::FormatRewardQuantity(RewardType::UnlockBooster, 3), "Unlock");
  EXPECT_EQ(FormattingUtils::FormatRewardQuantity(RewardType::Stars, 3000), "3000");
  EXPECT_EQ(FormattingUtils::OrdinalSuffix(3), "rd");
  EXPECT_THROW(FormattingUtils::OrdinalSuffix(0), base::Error);
  // An Error and not "th", so callers have to keep to the first places.
  EXPECT_THROW(FormattingUtils::OrdinalSuffix(4), base::Error);
}

TEST(StringExtensions, Format) {
  // Read from the left, {{{2}}} is a doubled brace, the place {2} and another doubled brace. The
  // places needn't come in order.
  EXPECT_EQ(StringExtensions::Format("{1} of {0:N0}, {{{2}}}", 12000, "3", 0.5),
            "3 of 12,000, {0.5}");
  // 1999.5 is rounded away from zero to 2000 before the separator goes in.
  EXPECT_EQ(StringExtensions::Format("{0:n0} {1:D1}", 1999.5, int64_t{-7}), "2,000 -7");
  // With the one argument 1, in this order: no such argument, no end, a lone closing brace, no
  // digit, an unknown form, no index.
  for (const char* faulty : {"{1}", "{", "}", "{x}", "{0:Z9}", "{}"})
    EXPECT_THROW(StringExtensions::Format(faulty, 1), base::Error) << faulty;
}

// Of two blanks the first stays, and the cut-off "<styl" keeps its own because it isn't the whole
// tag.
TEST(StringExtensions, OneBlankGoesBeforeEachStyle) {
  EXPECT_EQ(StringExtensions::StripSpaceBeforeStyle("a <style=b>c  <style=d> <styl"),
            "a<style=b>c <style=d> <styl");
}

TEST(UserUtils, APlayerNeedsANameAndAPictureThatThereIs) {
  Engine engine;
  TestServices services;
  TestGameData& data = services.Add<IDynamicGameData, TestGameData>();
  const auto bubbles = MakeAsset<BubbleSet>();
  services.Add<IBubbleSetService, BubbleSetService>().SetBubbleSet(bubbles);
  EXPECT_TRUE(UserUtils::IsMissingRequiredInfo());
  data.User = std::make_shared<UserData>();
  data.User->displayName = "Mila";
  data.User->inventory.avatars = {"fox"};
  data.Avatar = {"fox", "fox_picture"};
  // Name and ownership are in order by now, but the bubble set doesn't have the picture yet.
  EXPECT_TRUE(UserUtils::IsMissingRequiredInfo());
  // Naming the key adds an empty entry, and being in the map is all that is asked.
  bubbles->ProfilePictures["fox_picture"];
  EXPECT_FALSE(UserUtils::IsMissingRequiredInfo());
  data.Avatar->Id = "owl";  // not among the player's own
  EXPECT_TRUE(UserUtils::IsMissingRequiredInfo());
}

TEST(NameGenerator, MakesANameForEachLetter) {
  Engine engine;
  const NameGenerator names;
  std::set<char> letters;
  // Even draws would give each of the 23 letters about 43 names, so leaving one out by chance
  // would be next to impossible.
  for (int i = 0; i < 1000; ++i) {
    const std::string name = names.GenerateName();
    const auto isCapital = [](char c) { return c >= 'A' && c <= 'W'; };
    EXPECT_EQ(std::count_if(name.begin(), name.end(), isCapital), 2) << name;
    // Counts the first capital too: once at the front and once where the noun begins.
    EXPECT_EQ(std::count(name.begin(), name.end(), name[0]), 2) << name;
    letters.insert(name[0]);
  }
  // From A to W, the same range that isCapital accepts.
  EXPECT_EQ(letters.size(), 23u);
}

// The backend takes no more than 20 characters.
TEST(NameGenerator, NoNameIsTooLong) {
  // operator[] starts a new letter with two zeros, so the first word sets the length.
  std::map<char, std::array<size_t, 2>> longest;  // adjective and noun
  const auto read = [&](const char* path, std::vector<size_t> places) {
    for (const std::string& word : Resources::Load<NameGenerator::List>(path)->list)
      for (const size_t i : places)
        longest[word[0]][i] = std::max(longest[word[0]][i], word.size());
  };
  read(NameGenerator::AdjectivesPath, {0});
  read(NameGenerator::NounsPath, {1});
  // These words can stand in either half, so they count for both.
  read(NameGenerator::GeneralPath, {0, 1});
  // The longest adjective plus the longest noun is the worst case for a letter, so no names need
  // to be drawn.
  for (const auto& [letter, sizes] : longest) EXPECT_LE(sizes[0] + sizes[1], 20u) << letter;
}

// In UTF-8 these letters take up to three bytes, and the first byte may change as well: ω is CF 89
// and Ω is CE A9. What has no upper case, such as a blank, a digit or 美, stays as it is, and the
// letters behind it aren't touched.
TEST(NameGenerator, CapitalizesLatinGreekAndCyrillic) {
  constexpr const char* names[][2] = {{"", ""},         {" mila", " mila"}, {"Mila", "Mila"},
                                      {"mila", "Mila"}, {"émile", "Émile"}, {"şule", "Şule"},
                                      {"ợt", "Ợt"},     {"ωmega", "Ωmega"}, {"игорь", "Игорь"},
                                      {"ёлка", "Ёлка"}, {"7up", "7up"},     {"美咲", "美咲"}};
  for (const auto& [name, capitalized] : names)
    EXPECT_EQ(NameGenerator::Capitalize(name), capitalized);
}

TEST(BrackwenMath, ChoosesByWeight) {
  const std::vector<std::pair<char, int>> items = {{'a', 0}, {'b', 1}, {'c', 3}};
  const auto weight = [](const auto& item) { return item.second; };
  std::map<char, int> counts;
  for (int i = 0; i < 4000; ++i) ++counts[BrackwenMath::WeightedRandom(items, weight).first];
  EXPECT_EQ(counts['a'], 0);
  // b has 1 of the total weight of 4, so a quarter of the draws. Their standard deviation is about
  // 27, which leaves 200 ample room.
  EXPECT_NEAR(counts['b'], 1000, 200);

  const auto nothing = [](const auto&) { return 0; };
  // Where no item has a weight, the first is taken; where there are no items, a default value.
  EXPECT_EQ(BrackwenMath::WeightedRandom(items, nothing).first, 'a');
  EXPECT_EQ(BrackwenMath::WeightedRandom(std::vector<int>{}, nothing), 0);
  // Three weights of 2,000,000,000 add up to more than a 32-bit int holds, which is an Error and
  // not a wrapped sum.
  EXPECT_THROW(BrackwenMath::WeightedRandom(items, [](const auto&) { return 2'000'000'000; }),
               base::Error);
}

TEST(BrackwenMath, ShufflesWithoutLoss) {
  std::vector<int> items(50);
  for (int i = 0; i < 50; ++i) items[static_cast<size_t>(i)] = i;
  auto shuffled = items;
  BrackwenMath::ShuffleArray(shuffled);
  // An even shuffle of 50 different items gives the old order once in 50! times.
  EXPECT_NE(shuffled, items);
  std::sort(shuffled.begin(), shuffled.end());
  EXPECT_EQ(shuffled, items);
}

TEST(BrackwenMath, LinesMeet) {
  struct Case {
    Vector2 P1, P2, P3, P4;
    bool Meet;
    Vector3 Where;
  };
  // The last three miss in different ways: the crossing is past the end at x = 2, the second
  // segment begins above the first, and the two are parallel.
  for (const Case& c :
       std::vector<Case>{{{0, 0}, {2, 2}, {0, 2}, {2, 0}, true, {1, 1, 0}},
                         {{0, 0}, {4, 0}, {1, -1}, {1, 3}, true, {1, 0, 0}},
                         {{0, 0}, {2, 0}, {2, 0}, {2, 5}, true, {2, 0, 0}},  // at their ends
                         {{0, 0}, {2, 0}, {3, -1}, {3, 1}, false, {}},
                         {{0, 0}, {2, 0}, {1, 1}, {1, 3}, false, {}},
                         {{0, 0}, {2, 2}, {1, 0}, {3, 2}, false, {}}}) {
    // Starts with a value that none of the cases expects, so a miss has to overwrite it as well.
    Vector3 where(9, 9, 9);
    EXPECT_EQ(BrackwenMath::LineSegmentsIntersection(c.P1, c.P2, c.P3, c.P4, where), c.Meet);
    EXPECT_EQ(where, c.Where);
  }
}

TEST(Extensions, OfCollections) {
  using Item = std::pair<char, float>;
  const std::vector<Item> items = {{'a', 3.0f}, {'b', 1.0f}, {'c', 1.0f}};
  const auto value = [](const Item& item) { return item.second; };
  // b and c tie at 1, and the earlier one wins.
  EXPECT_EQ(CollectionExtensions::ObjectMin(items, value).first, 'b');
  EXPECT_EQ(CollectionExtensions::ObjectMin(std::vector<Item*>{}, [](Item*) { return 1.0f; }),
            nullptr);

  std::map<int, std::string> map;
  const auto never = [] { return std::string("never"); };
  // The result is a reference into the map, so the "!" is stored. The next call finds the key and
  // gives back "new!" instead of a fresh value.
  DictionaryExtensions::GetOrAdd(map, 1, [] { return std::string("new"); }) += "!";
  EXPECT_EQ(DictionaryExtensions::GetOrAdd(map, 1, never), "new!");
  OrderedMap<int, std::string> ordered;
  DictionaryExtensions::GetOrAdd(ordered, 1, [] { return std::string("new"); }) += "!";
  EXPECT_EQ(DictionaryExtensions::GetOrAdd(ordered, 1, never), "new!");
}

TEST(TransformExtensions, FollowCurvesToTheEnd) {
  Engine engine;
  SceneObject& object = SceneObject::New("object");
  object.SetPosition({10, 1, 5});
  // Overshoots to 2 half way and comes back to 1, which tells a clamped motion from a free one.
  const Curve beyond = Curve::Straight({{0, 0}, {0.5f, 2}, {1, 1}});
  TransformExtensions::DoCurveX(object, beyond, 20, 1).SetEase(Ease::Linear);
  TransformExtensions::DoCurveScale(object, beyond, 1).SetEase(Ease::Linear);
  Engine::Step(0.5f);
  // From 10 to 20, a value of 2 would lead to 30 but is clamped to 1; the scale does follow the
  // curve to 2.
  EXPECT_EQ(object.Position(), Vector3(20, 1, 5));  // never beyond it
  EXPECT_EQ(object.Scale(), One * 2);
  // A move by hand in mid-tween: x is written over, counted from the start at 10, while y and z
  // stay as set here.
  object.SetPosition({0, 7, 8});
  Engine::Step(0.5f);
  EXPECT_EQ(object.Position(), Vector3(20, 7, 8));
  EXPECT_EQ(object.Scale(), One);

  TransformExtensions::DoCurveY(object, beyond, 100, 1);
  // Comes before the first step, so y stays at 7.
  KillTweens(&object);
  Engine::Step(0.5f);
  EXPECT_EQ(object.Position(), Vector3(20, 7, 8));
}

TEST(TransformExtensions, CarryFollowersAlong) {
  Engine engine;
  struct Case {
    Curve Way;  // none: straight
    bool Snapping;
    float Half, End;
  };
  // From 0.2 to 1, half way is 0.6: taken as it is, rounded to 1, or read on the falling curve as
  // 1 - 0.6 = 0.4.
  for (const Case& c : std::vector<Case>{{{}, false, 0.6f, 1},
                                         {{}, true, 1, 1},
                                         {Curve::Straight({{0, 1}, {1, 0}}), false, 0.4f, 0}}) {
    auto& follower = SceneObject::New("follower").Add<SplineFollower>();
    follower.SetPosition(0.2f);
    (c.Way.Keys.empty() ? TransformExtensions::DOPosition(follower, 1, 1, c.Snapping)
                        : TransformExtensions::DOPosition(follower, c.Way, 1, 1, c.Snapping))
        .SetEase(Ease::Linear);
    Engine::Step(0.5f);
    EXPECT_NEAR(follower.Position(), c.Half, 1e-5f);
    Engine::Step(0.5f);
    EXPECT_EQ(follower.Position(), c.End);
  }
}

TEST(ScrollRectExtensions, ScrollToAPointOrAChild) {
  Engine engine;
  UiObject& canvas = UiObject::New("canvas");
  canvas.Add<Canvas>();
  UiObject& view = UiObject::New("view", &canvas);
  view.SetSize({200, 400});
  UiObject& content = UiObject::New("content", &view);
  content.SetSize({200, 2000});
  UiObject& marker = UiObject::New("marker", &content);
  marker.SetPosition({30, -600});
  ScrollView& scrollView = view.Add<ScrollView>();
  scrollView.Content = content;

  ScrollRectExtensions::ScrollTo(scrollView, marker);
  // The marker is 30 to the side, yet x stays 0, as this view doesn't scroll sideways.
  EXPECT_EQ(content.AnchoredPosition(), Vector2(0, 600));
  // The marker stands at the view's origin by now, so the content ends half a view, 200, lower
  // than before.
  ScrollRectExtensions::ScrollTo(scrollView, marker.WorldPosition().XY());
  EXPECT_NEAR(content.AnchoredPosition().Y, 400, 0.01f);
}

TEST(GenericExtensions, CallsComeInTimeAndOnlyWhileTheirHostIsActive) {
  Engine engine;
  SceneObject& object = SceneObject::New("host");
  Component& host = object.Add<UpdateDispatcher>();
  std::string calls;
  const auto note = [&](const char* what) { return [&calls, what] { calls += what; }; };

  GenericExtensions::NextFrame(host, note("n"));
  GenericExtensions::WaitForComplexLayoutEngineSucksHack(host, note("w"));
  GenericExtensions::ShortAnimationDelay(host, note("s"));
  GenericExtensions::Delay(host, 1, note("d"));
  Engine::Step(0.01f);
  EXPECT_EQ(calls, "n");
  Engine::Step(0.01f);
  EXPECT_EQ(calls, "nw");
  // Makes 0.12 seconds in all, enough for the short delay but not for the one of 1 second.
  Engine::Step(0.1f);
  EXPECT_EQ(calls, "nws");
  // One call is still waiting when its host goes inactive; its second passes and it doesn't come.
  object.SetActive(false);
  Engine::Step(2);
  EXPECT_EQ(calls, "nws");
}

TEST(GenericExtensions, EmittersAreSwitchedWhereTheyAreActive) {
  Engine engine;
  SceneObject& object = SceneObject::New("object");
  auto& own = object.Add<ParticleSystem>();
  auto& inner = SceneObject::New("child", &object).Add<ParticleSystem>();
  auto& inactive = SceneObject::New("child", &object).Add<ParticleSystem>();
  inactive.Object().SetActive(false);
  GenericExtensions::ToggleAllParticleEmitters(object, false);
  EXPECT_FALSE(own.IsEmitting || inner.IsEmitting);
  // Skipped because its object is inactive, so it still emits.
  EXPECT_TRUE(inactive.IsEmitting);
}

TEST(GenericExtensions, ChildrenGoAndLayersReachAll) {
  Engine engine;
  SceneObject& parent = SceneObject::New("parent");
  for (int i = 0; i < 3; ++i) SceneObject::New("grandchild", &SceneObject::New("child", &parent));
  // An inactive child has to be reached as well, by the layer and by the removal.
  parent.Children()[1]->SetActive(false);
  GenericExtensions::SetLayerRecursively(parent, 7);
  for (SceneObject* child : parent.Children()) EXPECT_EQ(child->Children()[0]->Layer, 7);
  GenericExtensions::DestroyAllChildren(parent);
  EXPECT_TRUE(parent.Children().empty());
  EXPECT_TRUE(parent.IsLive());
}

TEST(AwaitCancellableTweenComplete, EndsWithTheTweenOrTheToken) {
  Engine engine;
  SceneObject& object = SceneObject::New("object");
  const auto await = [&](Tween tween, const CancelSource& source, bool completes) {
    return AwaitableAsyncExtensions::AwaitCancellableTweenComplete(tween, source.Token(),
                                                                   completes);
  };
  CancelSource source;
  const Task<> ending = await(MoveTo(object, {1, 0, 0}, 0.1f), source, false);
  Engine::Step(0.2f);
  Engine::Step(0.2f);
  EXPECT_EQ(ending.Status(), TaskStatus::Succeeded);

  // The source stays cancelled, so the tasks below start with a token that is already cancelled.
  source.Cancel();
  int completed = 0;
  const Tween move = MoveTo(object, {9, 0, 0}, 10).OnComplete([&] { ++completed; });
  const Task<> cancelled = await(move, source, true);
  EXPECT_TRUE(cancelled.IsPending());  // it still runs for a frame
  Engine::Step(0.1f);
  EXPECT_EQ(cancelled.Status(), TaskStatus::Succeeded);
  // With completes set, cancelling takes the tween to its end, callback included, though just 0.1
  // of its 10 seconds have passed.
  EXPECT_EQ(object.Position().X, 9);
  EXPECT_EQ(completed, 1);

  const Task<> killed = await(MoveTo(object, {0, 0, 0}, 10), source, false);
  Engine::Step(1);
  // Without completes the tween stops where it is: the place holds for another second, still well
  // away from the goal of 0.
  const float place = object.Position().X;
  Engine::Step(1);
  EXPECT_EQ(object.Position().X, place);
  EXPECT_GT(place, 1);
  // A tween that is already over gives a finished task at once, with no frame to wait for.
  EXPECT_FALSE(await(move, source, true).IsPending());
}

}  // namespace
}  // namespace client
