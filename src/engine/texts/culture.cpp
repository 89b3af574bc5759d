/*
 * Writes numbers, money, dates and capitals by the customs of a country, with the help of ICU. One
 * `CultureTable`, made at first use, owns the cultures, the choice of the current one and the
 * number formatters. A number goes from `Format` to `FormatOf`, which fetches the formatter or has
 * `MakeFormat` make it, and through `Write` becomes UTF-8.
 */
#include "engine/texts/culture.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <list>
#include <map>
#include <memory>
#include <utility>

#include <unicode/datefmt.h>
#include <unicode/dcfmtsym.h>
#include <unicode/decimfmt.h>
#include <unicode/locid.h>
#include <unicode/smpdtfmt.h>
#include <unicode/ucurr.h>

namespace ambervine {

/// All cultures of the platform that name a country, in its order, and the formatters made so far.
struct CultureTable {
  // Grows only in the constructor. Pointers to its elements are handed out, so none may be removed
  // later.
  std::list<Culture> cultures;
  Culture invariant;
  const Culture* current = nullptr;
  // By culture name and format. Nothing is taken out, so the plain pointers from `FormatOf` stay
  // good.
  std::map<std::pair<std::string, std::string>, std::unique_ptr<icu::DecimalFormat>, std::less<>>
      numbers;

  CultureTable() {
    int count = 0;
    const icu::Locale* locales = icu::Locale::getAvailableLocales(count);
    for (int i = 0; i < count; ++i) {
      // A language alone, such as "es", is passed over here; `Culture::Find` leads it to a
      // country.
      if (!*locales[i].getCountry()) continue;
      Culture& culture = cultures.emplace_back();
      culture._name = locales[i].toLanguageTag<std::string>(status);
      char16_t code[4];
      UErrorCode error = U_ZERO_ERROR;
      // Three letters and the closing zero fill `code`. Any other outcome leaves the currency
      // empty, which `FindByCurrency` never matches.
      if (ucurr_forLocale(locales[i].getName(), code, 4, &error) == 3 && U_SUCCESS(error)) {
        culture._currency = {static_cast<char>(code[0]), static_cast<char>(code[1]),
                             static_cast<char>(code[2])};
      }
    }
    // The table's own `Find`: `Culture::Find` goes through `Get`, which must not be entered again
    // while the table is being made.
    current = Find("en-US");
    if (!current) current = &invariant;
  }

  const Culture* Find(std::string_view name) const {
    for (const Culture& culture : cultures) {
      if (culture.Name() == name) return &culture;
    }
    return nullptr;
  }

  static CultureTable& Get() {
    static CultureTable table;
    return table;
  }

 private:
  UErrorCode status = U_ZERO_ERROR;
};

namespace {

icu::Locale LocaleOf(const Culture& culture) {
  if (culture.Name().empty()) return icu::Locale("en", "US", "POSIX");
  UErrorCode error = U_ZERO_ERROR;
  icu::Locale locale = icu::Locale::forLanguageTag(culture.Name(), error);
  locale.setKeywordValue("numbers", "latn", error);  // the game's font has no other digits
  return locale;
}

std::string ToText(const icu::UnicodeString& text) {
  std::string result;
  text.toUTF8String(result);
  return result;
}

/// "N2", a number with two decimals, and "P0", a whole percentage, as patterns.
std::string PatternOf(std::string_view format) {
  char kind = format.empty() ? '\0' : format[0];
  bool isNumber = kind == 'N' || kind == 'n', isPercentage = kind == 'P' || kind == 'p';
  // What is longer than two characters, or begins with another letter, is a pattern already. "N2"
  // gives "#,##0.00", "N" alone the same, and "P0" gives "#,##0%".
  if (format.size() > 2 || (!isNumber && !isPercentage)) return std::string(format);
  int decimals = format.size() == 2 ? format[1] - '0' : 2;
  std::string pattern = "#,##0";
  if (decimals > 0) pattern += "." + std::string(static_cast<std::size_t>(decimals), '0');
  // The percent sign also makes ICU multiply by 100, so 0.25 is written as "25%".
  return isPercentage ? pattern + "%" : pattern;
}

std::unique_ptr<icu::DecimalFormat> MakeFormat(const Culture& culture, std::string_view format) {
  UErrorCode error = U_ZERO_ERROR;
  icu::Locale locale = LocaleOf(culture);
  std::unique_ptr<icu::DecimalFormat> made;
  if (format == "C") {
    // The cast gives null when ICU answers with another kind of formatter; `Write` then returns an
    // empty text.
    made.reset(dynamic_cast<icu::DecimalFormat*>(
        icu::NumberFormat::createCurrencyInstance(locale, error)));
  } else {
    auto symbols = std::make_unique<icu::DecimalFormatSymbols>(
        culture.Name().empty() ? icu::Locale("en", "US") : locale, error);
    // The formatter takes over the symbols, hence the `release`.
    made = std::make_unique<icu::DecimalFormat>(icu::UnicodeString::fromUTF8(PatternOf(format)),
                                                symbols.release(), error);
    std::unique_ptr<icu::NumberFormat> usual(icu::NumberFormat::createInstance(locale, error));
    if (auto* own = dynamic_cast<icu::DecimalFormat*>(usual.get())) {
      // The pattern knows only groups of three; the size of the groups further left comes from the
      // culture's usual format.
      made->setSecondaryGroupingSize(own->getSecondaryGroupingSize());  // 12,34,567 in India
    }
  }
  // ICU would else round halves to the even neighbour: 2.5 in "N0" gives "3", not "2".
  if (made) made->setRoundingMode(icu::DecimalFormat::kRoundHalfUp);  // away from zero
  return made;
}

icu::DecimalFormat* FormatOf(const Culture& culture, std::string_view format) {
  auto& numbers = CultureTable::Get().numbers;
  auto& entry = numbers[{culture.Name(), std::string(format)}];
  if (!entry) entry = MakeFormat(culture, format);
  return entry.get();
}

std::string Write(icu::DecimalFormat* format, double value) {
  icu::UnicodeString text;
  if (format) format->format(value, text);
  return ToText(text);
}

}  // namespace

double ToDecimal(float value) {
  char text[32];
  // Writes the shortest text that reads back as the same float: "5.1" for 5.1f. Read as a double,
  // that is 5.1, while widening the float would keep its error.
  auto end = std::to_chars(text, text + sizeof(text), value).ptr;
  double decimal = value;
  std::from_chars(text, end, decimal);
  return decimal;
}

const Culture& Culture::Invariant() {
  return CultureTable::Get().invariant;
}

const Culture* Culture::Find(std::string_view name) {
  if (const Culture* exact = CultureTable::Get().Find(name)) return exact;
  UErrorCode error = U_ZERO_ERROR;
  icu::Locale likely = icu::Locale::forLanguageTag(std::string(name), error);
  // "es" becomes es-Latn-ES and is found as "es-ES". "zh-TW" becomes zh-Hant-TW, which the list
  // has only with its script, so the second search finds it.
  likely.addLikelySubtags(error);
  if (name.empty() || U_FAILURE(error)) return nullptr;
  std::string language = likely.getLanguage(), country = likely.getCountry();
  const Culture* plain = CultureTable::Get().Find(language + "-" + country);
  return plain ? plain
               : CultureTable::Get().Find(language + "-" + likely.getScript() + "-" + country);
}

std::string Culture::Language() const {
  icu::UnicodeString name;
  LocaleOf(*this).getDisplayLanguage(icu::Locale::getEnglish(), name);
  return ToText(name);
}

const Culture* Culture::FindByLanguage(std::string_view englishName) {
  for (const Culture& culture : CultureTable::Get().cultures) {
    // The match is just the first country in the list with this language. Asking again by the
    // language code alone gives the main one, such as "es-ES" for "Spanish".
    if (culture.Language() == englishName) return Find(LocaleOf(culture).getLanguage());
  }
  return nullptr;
}

const Culture* Culture::FindByCurrency(std::string_view code) {
  for (const Culture& culture : CultureTable::Get().cultures) {
    // An empty code would equal the empty currency of a culture without one. Stored codes are in
    // capitals, so only the given letters are raised.
    if (!code.empty() && std::equal(code.begin(), code.end(), culture._currency.begin(),
                                    culture._currency.end(), [](char a, char b) {
                                      return std::toupper(static_cast<unsigned char>(a)) == b;
                                    })) {
      return &culture;
    }
  }
  return nullptr;
}

const Culture& Culture::Current() {
  return *CultureTable::Get().current;
}

bool Culture::SetCurrent(std::string_view name) {
  const Culture* found = Find(name);
  if (found) CultureTable::Get().current = found;
  return found != nullptr;
}

std::string Culture::Format(double value, std::string_view format) const {
  return Write(FormatOf(*this, format), value);
}

std::string Culture::FormatWithSpaces(double value, std::string_view format) {
  static std::map<std::string, std::unique_ptr<icu::DecimalFormat>, std::less<>> formats;
  auto found = formats.find(format);
  if (found == formats.end()) {
    // Made anew rather than taken from `FormatOf`, whose shared formatter would then put spaces
    // into the results of `Format`, too. "N0" gives "1 234 567" here.
    auto made = MakeFormat(Invariant(), format);
    icu::DecimalFormatSymbols symbols = *made->getDecimalFormatSymbols();
    symbols.setSymbol(icu::DecimalFormatSymbols::kGroupingSeparatorSymbol, " ");
    made->setDecimalFormatSymbols(symbols);
    found = formats.emplace(std::string(format), std::move(made)).first;
  }
  return Write(found->second.get(), value);
}

std::string Culture::FormatDate(DateTime time, std::string_view pattern) const {
  UErrorCode error = U_ZERO_ERROR;
  icu::SimpleDateFormat format(icu::UnicodeString::fromUTF8(std::string(pattern)), LocaleOf(*this),
                               error);
  // Else the formatter would use the machine's own time zone. `UDate` counts milliseconds since
  // 1970, and the ticks of `time` are taken as such.
  format.setTimeZone(*icu::TimeZone::getGMT());
  icu::UnicodeString text;
  format.format(static_cast<UDate>(time.time_since_epoch().count()), text);
  return ToText(text);
}

std::string Culture::ToUpper(std::string_view text) const {
  icu::UnicodeString upper = icu::UnicodeString::fromUTF8(std::string(text));
  // The language matters: a Turkish "i" becomes "İ". The text may also grow, as "ß" becomes "SS".
  return ToText(upper.toUpper(LocaleOf(*this)));
}

}  // namespace ambervine
